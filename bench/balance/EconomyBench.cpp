#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>

#include "balance/Career.h"
#include "balance/Goals.h"

static void JudgePace(Goals& goals, const Career& career) {
    double longestWait = 0, lastWin = 1;  // he begins on the first morning
    for (double day : career.wonOnDay) longestWait = std::max(longestWait, day - std::exchange(lastWin, day));
    bool hasWonAll = career.wonOnDay.size() == SimulatedPlayer::worlds;
    if (!hasWonAll) longestWait = std::max(longestWait, career.days + 1 - lastWin);
    goals.Tell("worlds won on days", fmt::format("{:5}", fmt::join(career.wonOnDay, "")),
               "all, the first by day 2, the last after day 7", hasWonAll && career.wonOnDay[0] < 3 && lastWin >= 8);
    goals.Within("most days for a world", longestWait, 0, 4);
    goals.Within("second hero on day", career.secondHeroOnDay, 1, 2);
    goals.Within("visits with nothing", career.emptyVisits, 0, 0);
    goals.Within("days with nothing new", career.emptyDays, 0, 0);
    goals.Within("errors and stalls", career.errors, 0, 0);
}

/// Plays the career of a SimulatedPlayer with this seed, without ads (0) or with all of them (1).
static void CareerIsPlayed(benchmark::State& state) {
    int seed = int(state.range(0));
    bool watchesAds = state.range(1);
    for (auto _ : state) {
        auto career = Career::Play(seed, watchesAds);
        Goals goals(state);
        JudgePace(goals, career);
        goals.Within("spins, % of his coins", 100 * career.ShareOf("spins"), 0, 20);
        for (auto& weekend : career.weekends) {
            goals.Within("a weekend's track, %", 100 * weekend.partOfTrack, 50, 100);
            if (!watchesAds) goals.Within("its pay, in days", weekend.payInDays, 1.5, 2.5);
        }
        if (watchesAds) {
            int without = Career::DaysWithoutAds(seed);
            goals.Tell("days", fmt::format("{:5}, and {} without ads", career.days, without), "at most a third sooner",
                       3 * career.days >= 2 * without);
        } else {
            goals.Within("days for a gem chest", career.days / double(career.gemChests), 2, 4);
        }
    }
}
BENCHMARK(CareerIsPlayed)
    ->ArgsProduct({benchmark::CreateDenseRange(1, 16, 1), {0, 1}})
    ->Iterations(1)
    ->Unit(benchmark::kSecond);
