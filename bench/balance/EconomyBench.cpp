/*
 * Plays careers of a simulated player and compares their figures with the goals of the game's
 * balance. Each run plays one career for a seed and a habit, then hands it to JudgePace() for the
 * days on which worlds were won and to JudgeWeek() for the first seven days. Both report to one
 * Goals object, which prints the figures and counts the misses in the benchmark's counters. A
 * career that doesn't raise just the first hero without ads is also compared with the plain career
 * of the same seed.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <cmath>

#include "balance/Career.h"
#include "balance/Goals.h"

/// Compares when the worlds were won with the goals. `wonOnDay` holds 7.5 for the evening of day 7.
static void JudgePace(Goals& goals, const Career& career) {
    double longestWait = 0, lastWin = 1;  // the first wait begins on the first morning, day 1
    // exchange() returns the previous win while it stores this one. Wins on days 1.5, 2 and 4.5
    // give waits of 0.5, 0.5 and 2.5.
    for (double day : career.wonOnDay) longestWait = std::max(longestWait, day - std::exchange(lastWin, day));
    bool hasWonAll = career.wonOnDay.size() == SimulatedPlayer::worlds;
    // The wait for a world that was never won lasts to the end of the last day: with 35 days and a
    // last win on day 20.5 it is 15.5.
    if (!hasWonAll) longestWait = std::max(longestWait, career.days + 1 - lastWin);
    goals.Tell("worlds won on days", fmt::format("{:5}", fmt::join(career.wonOnDay, "")),
               "all, the first by day 2, the last on days 7 to 11, within a day",
               hasWonAll && career.wonOnDay[0] < 3 && lastWin >= 6 && lastWin < 13);
    goals.Within("most days for a world", longestWait, 0, 4);
    goals.Within("second hero on day", career.secondHeroOnDay, 1, 2);
    goals.Within("visits with nothing", career.emptyVisits, 0, 0);
    goals.Within("days with nothing new", career.emptyDays, 0, 0);
    goals.Within("errors and stalls", career.errors, 0, 0);
}

/// Compares the chests, heroes and worlds of each of the first seven days with the goals.
static void JudgeWeek(Goals& goals, const Career& career) {
    constexpr std::size_t days = 7;
    std::vector<int> chests, heroes, worlds, goalsInReach;
    for (auto& day : career.calendar) {
        if (chests.size() == days) break;
        chests.push_back(day.chests);
        heroes.push_back(day.standing.heroes);
        worlds.push_back(day.worldsWon);
        goalsInReach.push_back(day.standing.goalsInReach);
    }
    auto row = [](const std::vector<int>& figures) { return fmt::format("{:5}", fmt::join(figures, "")); };
    goals.Tell("chests of each day", row(chests), "9 to 13, then one at least",
               chests[0] >= 9 && chests[0] <= 13 && std::ranges::min(chests) > 0);
    // A career of fewer than seven days has no day 7 to judge, so it meets this goal.
    goals.Tell("heroes", row(heroes), "6 or 7 on day 7", heroes.size() < days || heroes.back() >= 6);
    goals.Tell("goals in reach", row(goalsInReach), "3 at least", std::ranges::min(goalsInReach) >= 3);

    auto isWithinADay = [](double day, double meant) { return std::abs(day - meant) <= 1; };
    constexpr std::pair<const char*, int> heroNames[] = {
        {"mira", 1}, {"theo", 2}, {"nuka", 4}, {"selma", 5}, {"otto", 7}};
    std::string came;
    bool cameInTime = true;
    for (auto& [hero, meant] : heroNames) {
        // A hero who never came has day 99, which is far from each meant day and so misses the
        // goal if the career lasted long enough.
        int day = career.HeroOnDay(hero);
        came += fmt::format(" {} {},", hero, day);
        if (career.days >= meant) cameInTime &= isWithinADay(day, meant);  // a career ends with the last world
    }
    // Bruno's day is printed but not judged.
    came += fmt::format(" bruno {}", career.HeroOnDay("bruno"));
    goals.Tell("heroes on days", came, "1, 2, 4, 5 and 7, within a day", cameInTime);

    bool wonInTime = true;
    // The half for an evening is dropped first: the third world, meant for day 3, may be won on
    // day 4.5 but not on day 5. A world that wasn't won fails.
    for (std::size_t world = 0; world < 3; ++world)
        wonInTime &= world < career.wonOnDay.size() && isWithinADay(std::floor(career.wonOnDay[world]), int(world) + 1);
    goals.Tell("worlds won", row(worlds), "one a day until day 3, within a day", wonInTime);
    auto inTheFirstWorld = career.discoveries.begin();
    auto letIn = std::count_if(inTheFirstWorld + 1, career.discoveries.end(), [](int section) { return section >= 4; });
    // The first world is left out. Whole numbers avoid rounding: of 7 tries, 5 must get that far,
    // as 50 >= 49 but 40 < 49.
    goals.Tell("first tries end in section", row(career.discoveries), "4 or later, 7 times of 10",
               10 * letIn >= 7 * std::ptrdiff_t(career.discoveries.size() - 1));
}

/// Plays the career of a SimulatedPlayer with this seed and this Career::Habit.
static void CareerIsPlayed(benchmark::State& state) {
    int seed = int(state.range(0));
    auto habit = Career::Habit(state.range(1));
    const bool isPlain = habit == Career::Habit::Plain;
    for (auto _ : state) {
        auto career = Career::Play(seed, habit);
        Goals goals(state);
        JudgePace(goals, career);
        JudgeWeek(goals, career);
        goals.Within("spins, % of his coins", 100 * career.ShareOf("spins"), 0, 20);
        for (auto& weekend : career.weekends) {
            goals.Within("a weekend's track, %", 100 * weekend.partOfTrack, 50, 100);
            if (isPlain) goals.Within("its pay, in days", weekend.payInDays, 1.5, 2.5);
        }
        if (isPlain) {
            // Without a gem chest the quotient is infinite, and the goal is missed.
            goals.Within("days for a gem chest", career.days / double(career.gemChests), 2, 4);
        } else {
            int plainDays = Career::PlainDays(seed);
            // If the plain career took 12 days, this one must take 8 at least.
            goals.Tell("days", fmt::format("{:5}, and {} in a plain career", career.days, plainDays),
                       "at most a third sooner", 3 * career.days >= 2 * plainDays);
        }
    }
}
// One iteration is enough for a career that follows from its seed, and a second would add its
// misses to the same counter.
BENCHMARK(CareerIsPlayed)
    ->ArgsProduct({benchmark::CreateDenseRange(1, 16, 1), {0, 1, 2}})
    ->Iterations(1)
    ->Unit(benchmark::kSecond);
