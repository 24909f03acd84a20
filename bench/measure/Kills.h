#pragma once

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <functional>
#include <string>

/// How often the benchmarks kill the game at a random moment, while it saves, buys, grants, syncs or plays an event.
/// Run them with --benchmark_filter=^Killed.
namespace Kills {

constexpr int whileSaving = 700, whileBuying = 700, whileGranting = 300, whileSyncing = 300, inAHeroRun = 200,
              inALuckySpin = 100, inABattle = 500;
constexpr int inAll = whileSaving + whileBuying + whileGranting + whileSyncing + inAHeroRun + inALuckySpin + inABattle;

/// Calls `kill`, which must kill the game `times` times, and return a text about what was lost or granted twice, or an
/// empty text.
inline void Run(benchmark::State& state, int times, const std::function<std::string(int times)>& kill) {
    for (auto _ : state)
        if (auto amiss = kill(times); !amiss.empty()) return state.SkipWithError(amiss.c_str());
    state.SetLabel(fmt::format("{} of the {} kills; goal met: nothing lost, nothing twice", times, inAll));
}

}  // namespace Kills
