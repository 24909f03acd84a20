#pragma once

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <functional>
#include <string>

/// How often the game is killed at a random moment of each thing that it mustn't lose: --benchmark_filter=^Killed.
namespace Kills {

constexpr int whileSaving = 700, whileBuying = 700, whileGranting = 300, whileSyncing = 300, inAHeroRun = 200,
              inALuckySpin = 100;
constexpr int inAll = whileSaving + whileBuying + whileGranting + whileSyncing + inAHeroRun + inALuckySpin;

/// `kill` says what it found amiss, or nothing.
inline void Run(benchmark::State& state, int times, const std::function<std::string(int times)>& kill) {
    for (auto _ : state)
        if (auto amiss = kill(times); !amiss.empty()) return state.SkipWithError(amiss.c_str());
    state.SetLabel(fmt::format("{} of the {} kills; goal met: nothing lost, nothing twice", times, inAll));
}

}  // namespace Kills
