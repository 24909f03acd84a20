/*
 * Gathers what happened in several battles into lists, one per section, then prints medians, means
 * and worst tenths, or compares them with goals. The constructor does all the gathering, and the
 * other methods only read its lists. Each section is filed both by its place in the run and by its
 * name: the goals for single sections use the places, while the names serve the printed lists. A
 * list without entries yields 0, so a section that nobody got through shows 0 seconds.
 */
#include "balance/Tries.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <numeric>
#include <span>

#include "balance/Goals.h"

// Each figure is padded to 5 characters plus the decimals, so rows printed with the same number of
// decimals line up: 23.44 with one decimal takes six characters, "  23.4".
static std::string InColumns(std::span<const double> figures, int decimals = 0) {
    std::string line;
    for (double figure : figures) line += fmt::format("{:{}.{}f}", figure, 5 + decimals, decimals);
    return line;
}

static void PrintRow(std::string_view what, const std::vector<double>& figures) {
    fmt::print("  {:<22}{}\n", what, InColumns(figures));
}

// Takes a copy, since it sorts. With 5 values both indices are 2; with 4 they are 1 and 2, and the
// result lies halfway between.
double Median(std::vector<double> values) {
    std::ranges::sort(values);
    return values.empty() ? 0 : std::midpoint(values[(values.size() - 1) / 2], values[values.size() / 2]);
}

// The index stays below the size. Up to ten values it is the last one, so the result is the
// maximum; with 20 values it is 18, the second largest.
double WorstTenth(std::vector<double> values) {
    std::ranges::sort(values);
    return values.empty() ? 0 : values[values.size() * 9 / 10];
}

Tries::Tries(const std::vector<PlainBattle>& battles) {
    for (auto& battle : battles) {
        wins += battle.isWon;
        stalls += battle.isStalled;
        for (auto& [by, parts] : battle.blows) blows[by].insert(blows[by].end(), parts.begin(), parts.end());
        for (std::size_t place = 0; place < battle.sections.size(); ++place) {
            auto& played = battle.sections[place];
            // The last section of a battle that wasn't won is where it ended. If such a battle has
            // three sections, the player got through places 0 and 1, but not 2.
            bool gotThrough = battle.isWon || place + 1 < battle.sections.size();
            // `at` throws if a battle has more than ten sections.
            for (auto* section : {&byPlace.at(place), &byName[played.name]}) {
                // A stalled battle ends without a death, so its last section adds only to the
                // damage.
                section->deaths += !gotThrough && !battle.isStalled;
                // Added even if the player falls here, so the size of this list is the number of
                // tries that reached the section. `TimesAtTheBoss` relies on that.
                section->damage.push_back(100 * played.damage / battle.health);
                if (gotThrough) section->seconds.push_back(played.seconds);
                if (gotThrough) section->waits.push_back(played.longestWait), ++section->awaited[played.awaited];
                if (gotThrough) section->lastFew.push_back(played.lastFew);
                if (gotThrough) section->atOnce.push_back(played.atOnce);
            }
            if (place + 1 < byPlace.size()) kinds.insert(played.kinds.begin(), played.kinds.end());
        }
        // A lost battle breaks off early and would pull these two medians down.
        if (!battle.isWon) continue;
        int fallen = 0;
        for (auto& section : battle.sections) fallen += section.killed;
        killed.push_back(fallen);
        choices.push_back(battle.choices);
    }
}

void Tries::Print() const {
    PrintRow("median seconds", Seconds());
    PrintRow("deaths", Deaths());
    PrintDamageAndNames();
}

void Tries::Judge(Goals& goals, int world) const {
    auto seconds = Seconds(), deaths = Deaths(), danger = Danger();
    // The span refers to the vector it is given, so pass only one that outlives it, such as the
    // locals above, never a temporary.
    auto beforeTheBoss = [](const std::vector<double>& all) { return std::span(all).first(all.size() - 1); };
    // A section that nobody got through has the median 0, which becomes `shortest` and misses the
    // goal.
    auto [shortest, longest] = std::ranges::minmax(beforeTheBoss(seconds));
    goals.Within("stalls", stalls, 0, 0);
    goals.Tell("median seconds", InColumns(beforeTheBoss(seconds), 1), "15 to 30", shortest >= 15 && longest <= 30);
    goals.Within("those of the boss", seconds.back(), 45, 60);
    constexpr double few = 6;  // with so few deaths, a section may have a third of them by chance
    double allDeaths = std::reduce(deaths.begin(), deaths.end());
    // With 9 deaths in all, 3 in one section before the boss still pass, but 4 don't, as 12 > 9.
    goals.Tell("deaths", InColumns(deaths), "only the boss over a third",
               allDeaths < few || 3 * std::ranges::max(beforeTheBoss(deaths)) <= allDeaths);
    // Looks for a neighbour that isn't greater than the one before it, so equal figures miss the
    // goal too: 4, 9, 9, 30 doesn't rise.
    goals.Tell("mean damage, %", InColumns(danger, 1) + "  (1-3, 4-6, 7-9, boss)", "rises",
               std::ranges::adjacent_find(danger, std::greater_equal()) == danger.end());
    JudgeBlows(goals);
    JudgeCrowds(goals, world);
    PrintDamageAndNames();
}

/// A player learns from a defeat only if he has seen it come, in several blows.
void Tries::JudgeBlows(Goals& goals) const {
    constexpr std::size_t enough = 4;  // an attack that hit less often may have met only weak heroes
    std::vector<std::pair<double, std::string>> heaviest;
    for (auto& [by, parts] : blows)
        if (parts.size() >= enough) heaviest.emplace_back(100 * Median(parts), by);
    std::ranges::sort(heaviest, std::greater());
    // The minimum keeps `resize` from adding empty entries when there are fewer than eight.
    heaviest.resize(std::min<std::size_t>(heaviest.size(), 8));
    goals.Within("heaviest blow, %", heaviest.empty() ? 0 : heaviest.front().first, 0, 40);
    for (auto& [percent, by] : heaviest) fmt::print("  {:4.0f}% {}\n", percent, by);
}

void Tries::JudgeCrowds(Goals& goals, int world) const {
    struct Range {
        double least, most;
    };
    struct {
        Range calm, peak, killed, kinds, choices;
    } constexpr wanted[] = {{{3, 5}, {7, 10}, {120, 160}, {7, 8}, {6, 6}},
                            {{3, 5}, {8, 10}, {120, 160}, {10, 11}, {7, 7}},
                            {{3, 5}, {8, 10}, {120, 160}, {9, 10}, {7, 7}},
                            {{3, 5}, {10, 14}, {140, 180}, {16, 18}, {7, 7}},
                            {{5, 8}, {10, 16}, {170, 200}, {14, 17}, {7, 8}}};  // one row for all hard worlds
    // Worlds 0 to 3 have their own rows; 4 to 7 all get the last one, index 4.
    auto& goal = wanted[std::min<std::size_t>(std::size_t(world), std::size(wanted) - 1)];
    auto within = [&](const char* what, double figure, Range range) {
        goals.Within(what, figure, range.least, range.most);
    };
    std::vector<double> atOnce;
    for (auto& section : byPlace) atOnce.push_back(Median(section.atOnce));
    PrintRow("enemies at once", atOnce);
    // Leaves out the boss's section, the last of the ten.
    auto [calmest, fullest] = std::ranges::minmax(std::span(atOnce).first(atOnce.size() - 1));
    within("in the calmest section", calmest, goal.calm);
    within("in the fullest", fullest, goal.peak);
    // Without a won battle, this median and that of the choices are 0, below their ranges.
    within("killed in a won run", Median(killed), goal.killed);
    within("kinds of enemies", double(kinds.size()), goal.kinds);
    within("choices in a won run", Median(choices), goal.choices);
}

void Tries::JudgeStanding(Goals&& goals) const {
    std::vector<double> damage;
    for (auto& section : byPlace) damage.push_back(Median(section.damage));
    // The first section is exempt. A section that no try reached counts as 0 and misses the goal.
    goals.Tell("median damage, %", InColumns(damage), "25 from section 2 on, 100 at the boss",
               std::ranges::min(std::span(damage).subspan(1)) >= 25 && damage.back() >= 100);
    // The percentage comes first in the pair, so that sorting goes by damage, and by name only
    // between equals.
    std::vector<std::pair<double, std::string>> mildest;
    for (auto& [name, section] : byName) mildest.emplace_back(Median(section.damage), name);
    std::ranges::sort(mildest);
    for (auto& [percent, name] : mildest) fmt::print("  {:4.0f}% {}\n", percent, name);
}

std::vector<double> Tries::Seconds() const {
    std::vector<double> all;
    for (auto& section : byPlace) all.push_back(Median(section.seconds));
    return all;
}

std::vector<double> Tries::Deaths() const {
    std::vector<double> all;
    for (auto& section : byPlace) all.push_back(section.deaths);
    return all;
}

std::vector<double> Tries::Danger() const {
    std::vector<double> sums(4), counts(4);
    // Dividing by 3 puts places 0 to 2 in part 0, 3 to 5 in part 1, 6 to 8 in part 2, and the boss
    // at 9 alone in part 3. Each try weighs the same, not each section: two tries with 10% and one
    // with 40% give 20%.
    for (std::size_t place = 0; place < byPlace.size(); ++place)
        for (double damage : byPlace[place].damage) sums[place / 3] += damage, ++counts[place / 3];
    // A part that no try reached has the sum 0; dividing by at least 1 keeps it 0 instead of NaN.
    for (std::size_t part = 0; part < sums.size(); ++part) sums[part] /= std::max(counts[part], 1.0);
    return sums;
}

void Tries::PrintDamageAndNames() const {
    std::vector<double> damage, mean;
    for (auto& section : byPlace) {
        damage.push_back(Median(section.damage));
        double sum = std::reduce(section.damage.begin(), section.damage.end());
        mean.push_back(sum / std::max<double>(1, double(section.damage.size())));
    }
    std::vector<double> lastFew, longestFew;
    for (auto& section : byPlace) {
        lastFew.push_back(Median(section.lastFew));
        longestFew.push_back(WorstTenth(section.lastFew));
    }
    PrintRow("s for the last three", lastFew);
    PrintRow("the same at worst", longestFew);
    PrintRow("median damage, %", damage);
    PrintRow("mean damage, %", mean);
    for (auto& [name, section] : byName) {
        // Finds the kind with the highest count, on a tie the first by name. The map is empty if
        // nobody got through the section; then the phrase about the kind is left out below.
        auto longest = std::ranges::max_element(section.awaited, {}, [](auto& kind) { return kind.second; });
        // The final fraction is deaths out of the tries that reached the section, while the times
        // cover only those that got through it.
        fmt::print("  {} {:.0f} s ({:.0f} at worst, {:.0f} without a kill{}, {:.0f} for the last three) {:.0f}% {}/{};",
                   name, Median(section.seconds), WorstTenth(section.seconds), Median(section.waits),
                   longest == section.awaited.end() ? "" : ", mostly before " + longest->first, Median(section.lastFew),
                   Median(section.damage), section.deaths, section.damage.size());
    }
    fmt::print("\n");
}
