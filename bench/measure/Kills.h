#pragma once

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <functional>
#include <string>

/// How often the benchmarks kill the game, at random moments while it does what mustn't be lost. Run them with
/// --benchmark_filter=^Killed.
namespace Kills {

constexpr int whileSaving = 700, whileBuying = 700, whileGranting = 300, whileSyncing = 300, inAHeroRun = 200,
              inALuckySpin = 100;
constexpr int inAll = whileSaving + whileBuying + whileGranting + whileSyncing + inAHeroRun + inALuckySpin;

/// `kill` returns what was lost or doubled, or an empty text.
inline void Run(benchmark::State& state, int times, const std::function<std::string(int times)>& kill) {
    for (auto _ : state)
        if (auto amiss = kill(times); !amiss.empty()) return state.SkipWithError(amiss.c_str());
    state.SetLabel(fmt::format("{} of the {} kills; goal met: nothing lost, nothing twice", times, inAll));
}

}  // namespace Kills
