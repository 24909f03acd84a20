#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <fmt/ranges.h>

#include "Career.h"

/// The simulated player with that seed, without ads (0) or with all of them (1). Goals: the first world and a second
/// hero by the second day; then a world at least every four days, but not all in the first week; something to claim at
/// every visit, something new every day; a chest for gems about every third day; half of each weekend's track; spins at
/// most a fifth of his coins; with ads at most a third sooner.
static void CareerIsPlayed(benchmark::State& state) {
    for (auto _ : state) {
        auto career = Career::Play(int(state.range(0)), state.range(1));
        state.SetLabel(fmt::format("worlds won on days {}; of the weekends' tracks {:.1f}",
                                   fmt::join(career.wonOnDay, ", "), fmt::join(career.weekends, ", ")));
        state.counters["spins %"] = 100 * career.ShareOf("spins");
        state.counters["event %"] = 100 * career.ShareOf("event");
        state.counters["days"] = career.days;
        state.counters["gem chests"] = career.gemChests;
        state.counters["missed goals"] = double(career.missedGoals.size());
        for (auto& missed : career.missedGoals) fmt::print("MISSED {}\n", missed);
    }
}
BENCHMARK(CareerIsPlayed)->ArgsProduct({{1, 2, 3}, {0, 1}})->Iterations(1)->Unit(benchmark::kSecond);
