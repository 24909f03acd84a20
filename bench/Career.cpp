/*
 * Plays the simulated player through his days, with a morning and an evening visit in each, and
 * holds the outcome against the goals. Each visit goes through the lambda come, which keeps the
 * running totals; the two visits are then summed, printed and checked. A missed goal is noted with
 * its day and doesn't stop the career. The run with seed 1 and no ads also writes the saves that
 * MadeFor hands out, and MadeFor starts that run itself when a file is lacking.
 */
#include "Career.h"

#include <fmt/format.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace {

constexpr std::int64_t hour = 3'600'000;
constexpr std::int64_t firstMorning = 1'799'740'800'000;  // a Tuesday, at eight
constexpr int lastDay = 35;

// Relative to the working directory; worlds count from 0.
std::filesystem::path MadeForFile(int world) {
    return fmt::format("made-for/{}.json", world);
}

/// Both visits of a day as one.
SimulatedPlayer::Visit Sum(SimulatedPlayer::Visit day, const SimulatedPlayer::Visit& evening) {
    // Counts are added up, but the standing is a state and not an amount, so the evening's
    // replaces the morning's.
    day.claims += evening.claims, day.chests += evening.chests, day.gemChests += evening.gemChests;
    day.battles += evening.battles, day.stalls += evening.stalls;
    for (auto& [source, coins] : evening.coinsBy) day.coinsBy[source] += coins;
    day.standing = evening.standing;
    return day;
}

void PrintDay(int number, int worldsWon, const SimulatedPlayer::Visit& day) {
    auto& his = day.standing;
    std::string earned;
    for (auto& [source, coins] : day.coinsBy)
        if (coins != 0) earned += fmt::format(" {} {},", source, coins);
    fmt::print(
        "day {:2}: {} won, section {:2}; level {:2}, rank {}, {} heroes, wears{}; {} claims, {}+{} chests;{} holds {} "
        "coins, {} gems\n",
        number, worldsWon, his.bestSection + 1, his.level, his.rank, his.heroes, his.worn, day.claims, day.chests,
        day.gemChests, earned, his.coins, his.gems);
    // Shows the day at once even when the output goes to a file or a pipe, since a career takes
    // long.
    std::fflush(stdout);
}

}  // namespace

Career Career::Play(int seed, bool watchesAds) {
    Career career;
    auto expect = [&](bool isMet, std::string_view otherwise) {
        if (!isMet) career.missedGoals.push_back(fmt::format("day {}: {}", career.days, otherwise));
    };
    // A logged error counts as a missed goal. The listener refers to locals of this function, so
    // it has to be taken off before the return.
    Log::SetListener([&](LogLevel level, std::string_view text) { expect(level != LogLevel::Error, text); });
    SimulatedPlayer player(seed, watchesAds);
    std::optional<double> track;  // of the weekend that is on
    auto come = [&](bool isEvening) {
        // Day 1 has its visits at 8 and, 11 hours later, at 19; day 2 begins 24 hours after the
        // first morning.
        auto visit = player.Come(firstMorning + (24 * (career.days - 1) + (isEvening ? 11 : 0)) * hour);
        expect(visit.claims + visit.chests > 0, "a visit with nothing to claim or open");
        // While a weekend is on, the latest part replaces the one before. The first visit without
        // a track closes the weekend and empties the optional, so it is noted once.
        if (visit.partOfTrack)
            track = visit.partOfTrack;
        else if (track)
            career.weekends.push_back(*std::exchange(track, {}));
        for (auto& [source, coins] : visit.coinsBy) career.coinsBy[source] += coins;
        // Adds entries for newly won worlds and leaves the earlier ones alone: a win on the third
        // evening adds 3.5.
        career.wonOnDay.resize(std::size_t(player.WorldsWon()), career.days + (isEvening ? 0.5 : 0));
        return visit;
    };

    SimulatedPlayer::Standing yesterday;
    while (player.WorldsWon() < SimulatedPlayer::worlds && career.days < lastDay) {
        ++career.days;
        // Cuts off the half day, so 3.5 becomes 3.
        int lastWin = career.wonOnDay.empty() ? 0 : int(career.wonOnDay.back());
        int wonBefore = player.WorldsWon();
        auto morning = come(false);
        auto day = Sum(morning, come(true));
        PrintDay(career.days, player.WorldsWon(), day);
        // Worlds won on the same day get the same save, that of the evening. Other seeds, or ads,
        // would overwrite the files with another hero.
        for (int world = wonBefore; world < player.WorldsWon() && seed == 1 && !watchesAds; ++world) {
            std::filesystem::create_directories(MadeForFile(world).parent_path());
            std::ofstream(MadeForFile(world)) << player.Save();
        }
        career.gemChests += day.gemChests;
        // The exchange hands over yesterday's standing and stores today's in one go; the first day
        // is compared with a default one.
        expect(day.standing.HasGrownSince(std::exchange(yesterday, day.standing)), "nothing new");
        expect(career.days != 2 || (player.WorldsWon() >= 1 && day.standing.heroes >= 2), "no world or no second hero");
        // After a win on day 3 this fails on day 8, when days 4 to 7 brought none. Testing for the
        // exact day reports a gap once.
        expect(career.days != lastWin + 5, "no new world for four days");
    }
    expect(player.WorldsWon() == SimulatedPlayer::worlds, "he hasn't won everything");
    expect(career.days > 7, "he has won everything in the first week");
    for (double part : career.weekends) expect(part >= 0.5, "less than half of a weekend's track");
    expect(career.ShareOf("spins") <= 0.2, "spins are more than a fifth of his coins");
    Log::SetListener({});
    return career;
}

double Career::ShareOf(const std::string& source) const {
    double all = 0;
    for (auto& [any, coins] : coinsBy) all += coins;
    // A source that never paid has a share of 0, which also covers a career without any coins.
    return coinsBy.contains(source) ? coinsBy.at(source) / all : 0;
}

std::string Career::MadeFor(int world) {
    // The result is dropped, as the files that it leaves are what counts. If that player never
    // wins the world, there is still no file and the error below is thrown.
    if (!std::filesystem::exists(MadeForFile(world))) Play(1, false);
    std::ifstream file(MadeForFile(world));
    if (!file) throw Error(fmt::format("the simulated player hasn't won world {}", world + 1));
    return (std::ostringstream() << file.rdbuf()).str();
}
