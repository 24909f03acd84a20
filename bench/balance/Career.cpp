/*
 * Plays simulated careers of two visits a day and gathers their figures. Play walks through the
 * days, collects coins, wins and standings, and for a plain career writes the winners' saves to a
 * folder of its seed. HeroFor and PlainDays read from that folder through Recall, which plays the
 * career first if it isn't complete. ChangeHero plays its own four days and keeps nothing on disk.
 * Both ways of playing set a log listener that counts errors, and clear it at the end.
 */
#include "balance/Career.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/world/Assets.h"

namespace {

constexpr std::int64_t hour = 3'600'000;
constexpr std::int64_t firstMorning = 1'799'740'800'000;  // 8:00 UTC on a Tuesday, in milliseconds since 1970
constexpr int lastDay = 35;

std::filesystem::path KeptOf(int seed) {
    return fmt::format("made-for/{}", seed);
}

void Keep(int seed, const std::string& name, const std::string& text) {
    std::filesystem::create_directories(KeptOf(seed));
    std::ofstream(KeptOf(seed) / name) << text;
}

// Empty if the career has ended without this file, as when a world was not won in time.
std::optional<std::string> Recall(int seed, const std::string& name) {
    if (!std::filesystem::exists(KeptOf(seed) / "days"))
        Career::Play(seed, Career::Habit::Plain);  // "days" is a career's last file
    if (!std::filesystem::exists(KeptOf(seed) / name)) return {};
    return ReadTextFile(KeptOf(seed) / name);
}

/// A listener that prints and counts errors, and drops all other messages.
Log::Listener CountingErrors(int& errors) {
    // Holds a reference to the caller's counter, so the listener has to be replaced before the
    // counter goes out of scope.
    return [&errors](LogLevel level, std::string_view text) {
        if (level != LogLevel::Error) return;
        fmt::print("error: {}\n", text);
        ++errors;
    };
}

// An unbroken run of visits with a part of the track makes a weekend. Say visits 8 to 13 are such
// a run: the four before and the four after make 4 other days. With 6000 coins from the event and
// 8000 from others, the result is 6000 / (8000 / 4) = 3 ordinary days.
std::vector<Career::Weekend> WeekendsOf(const std::vector<SimulatedPlayer::Visit>& visits) {
    constexpr std::ptrdiff_t twoDays = 4;
    auto isOpen = [](auto& visit) { return visit.partOfTrack.has_value(); };
    std::vector<Career::Weekend> weekends;
    for (auto over = visits.begin();;) {
        auto first = std::find_if(over, visits.end(), isOpen);
        over = std::find_if_not(first, visits.end(), isOpen);
        // Also reached when no run is left. A run that lasts to the final visit is dropped, since
        // its end wasn't seen.
        if (over == visits.end()) return weekends;
        double ofEvent = 0, ofOthers = 0, otherDays = 0;
        auto from = first - std::min(twoDays, first - visits.begin());
        for (auto visit = from; visit != over + std::min(twoDays, visits.end() - over); ++visit) {
            otherDays += isOpen(*visit) ? 0 : 0.5;
            for (auto& [source, coins] : visit->coinsBy) {
                if (source == "event")
                    ofEvent += coins;
                else if (!isOpen(*visit) && source != "goals")  // goals pay only once, so not each day
                    ofOthers += coins;
            }
        }
        weekends.push_back({*std::prev(over)->partOfTrack, ofEvent / (ofOthers / otherDays)});
    }
}

/// Adds up both visits of a day.
SimulatedPlayer::Visit Sum(SimulatedPlayer::Visit day, const SimulatedPlayer::Visit& evening) {
    day.claims += evening.claims, day.chests += evening.chests, day.gemChests += evening.gemChests;
    day.battles += evening.battles, day.stalls += evening.stalls, day.ads += evening.ads;
    for (auto& [source, coins] : evening.coinsBy) day.coinsBy[source] += coins;
    day.standing = evening.standing;
    return day;
}

void PrintDay(int number, int worldsWon, const SimulatedPlayer::Visit& day) {
    auto& standing = day.standing;
    std::string earned;
    for (auto& [source, coins] : day.coinsBy)
        if (coins != 0) earned += fmt::format(" {} {},", source, coins);
    fmt::print(
        "day {:2}: {} won, section {:2}; level {:2}, rank {}, {} heroes, wears{}; {} claims, {}+{} chests, {} ads;{} "
        "holds {} coins, {} gems\n",
        number, worldsWon, standing.bestSection + 1, standing.level, standing.rank, standing.heroes, standing.worn,
        day.claims, day.chests, day.gemChests, day.ads, earned, standing.coins, standing.gems);
    std::fflush(stdout);
}

}  // namespace

Career Career::Play(int seed, Habit habit) {
    Career career;
    const bool isKept = habit == Habit::Plain;
    Log::SetListener(CountingErrors(career.errors));
    // With the old "days" gone, a career that breaks off halfway counts as unplayed, and Recall
    // plays it again.
    if (isKept) std::filesystem::remove_all(KeptOf(seed));
    SimulatedPlayer player(seed, habit == Habit::WatchesAds);
    std::vector<SimulatedPlayer::Visit> visits;
    auto come = [&](bool isEvening) {
        // The evening of day 3 is 24 * 2 + 11 = 59 hours after the first morning, at 19:00 UTC.
        auto visit = player.PlayVisit(firstMorning + (24 * (career.days - 1) + (isEvening ? 11 : 0)) * hour);
        career.emptyVisits += visit.claims + visit.chests == 0;
        for (auto& [source, coins] : visit.coinsBy) career.coinsBy[source] += coins;
        career.discoveries.insert(career.discoveries.end(), visit.discoveries.begin(), visit.discoveries.end());
        for (auto& winner : visit.winners) {
            // Named before the win is added: the first win goes to 0.json, the save for world 0.
            if (isKept) Keep(seed, fmt::format("{}.json", career.wonOnDay.size()), winner);
            career.wonOnDay.push_back(career.days + (isEvening ? 0.5 : 0));
        }
        // Has to come before `secondHeroOnDay` is set below; this way he changes only once.
        if (habit == Habit::ChangesHero && career.secondHeroOnDay == 0 && visit.standing.heroes > 1)
            player.ChangeHero();
        if (career.secondHeroOnDay == 0 && visit.standing.heroes > 1) career.secondHeroOnDay = career.days;
        return visits.emplace_back(visit);
    };

    SimulatedPlayer::Standing yesterday;
    while (player.WorldsWon() < SimulatedPlayer::worlds && career.days < lastDay) {
        ++career.days;
        // The morning has its own line because C++ doesn't fix the order in which arguments are
        // evaluated.
        auto morning = come(false);
        auto day = Sum(morning, come(true));
        PrintDay(career.days, player.WorldsWon(), day);
        career.gemChests += day.gemChests;
        career.calendar.push_back({day.chests + day.gemChests, player.WorldsWon(), day.standing});
        // The exchange hands over the old standing and stores today's for tomorrow; the first day
        // is compared with a default one.
        career.emptyDays += !day.standing.HasGrownSince(std::exchange(yesterday, day.standing));
    }
    career.weekends = WeekendsOf(visits);
    if (isKept) Keep(seed, "days", std::to_string(career.days));
    Log::SetListener({});
    return career;
}

Career::Change Career::ChangeHero(int seed) {
    int errors = 0;
    Log::SetListener(CountingErrors(errors));
    SimulatedPlayer player(seed, false);
    auto spendDay = [&](int day) {
        player.PlayVisit(firstMorning + 24 * (day - 1) * hour);
        return player.PlayVisit(firstMorning + (24 * (day - 1) + 11) * hour).save;
    };
    spendDay(1), spendDay(2);
    auto before = spendDay(3);
    // Index of the world he is to win next: after two wins, 2.
    int world = player.WorldsWon();
    player.ChangeHero();
    auto after = spendDay(4);
    Log::SetListener({});
    return {before, after, world};
}

// Days count from 1: a hero found at index 4 gives 5. One who never came gives 99, later than a
// career can last.
int Career::HeroOnDay(const std::string& hero) const {
    auto found = std::ranges::find_if(calendar, [&](auto& day) {
        return std::ranges::find(day.standing.heroNames, hero) != day.standing.heroNames.end();
    });
    return found == calendar.end() ? 99 : int(found - calendar.begin()) + 1;
}

double Career::ShareOf(const std::string& source) const {
    double all = 0;
    for (auto& [any, coins] : coinsBy) all += coins;
    return coinsBy.contains(source) ? coinsBy.at(source) / all : 0;
}

std::optional<std::string> Career::HeroFor(int world, int seed) {
    return Recall(seed, fmt::format("{}.json", world));
}

int Career::PlainDays(int seed) {
    return std::stoi(*Recall(seed, "days"));
}
