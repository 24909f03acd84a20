#include "balance/Tries.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <numeric>
#include <span>

#include "balance/Goals.h"

static std::string InColumns(std::span<const double> figures, int decimals = 0) {
    std::string line;
    for (double figure : figures) line += fmt::format("{:{}.{}f}", figure, 5 + decimals, decimals);
    return line;
}

static void PrintRow(std::string_view what, const std::vector<double>& figures) {
    fmt::print("  {:<22}{}\n", what, InColumns(figures));
}

double Median(std::vector<double> values) {
    std::ranges::sort(values);
    return values.empty() ? 0 : std::midpoint(values[(values.size() - 1) / 2], values[values.size() / 2]);
}

Tries::Tries(const std::vector<PlainBattle>& battles) {
    for (auto& battle : battles) {
        wins += battle.isWon;
        stalls += battle.isStalled;
        for (std::size_t place = 0; place < battle.sections.size(); ++place) {
            auto& played = battle.sections[place];
            bool gotThrough = battle.isWon || place + 1 < battle.sections.size();
            for (auto* section : {&byPlace.at(place), &byName[played.name]}) {
                section->deaths += !gotThrough && !battle.isStalled;
                section->damage.push_back(100 * played.damage / battle.health);
                if (gotThrough) section->seconds.push_back(played.seconds);
            }
        }
    }
}

void Tries::Print() const {
    PrintRow("median seconds", Seconds());
    PrintRow("deaths", Deaths());
    PrintDamageAndNames();
}

void Tries::Judge(Goals& goals) const {
    auto seconds = Seconds(), deaths = Deaths(), danger = Danger();
    auto beforeTheBoss = [](const std::vector<double>& all) { return std::span(all).first(all.size() - 1); };
    auto [shortest, longest] = std::ranges::minmax(beforeTheBoss(seconds));
    goals.Within("stalls", stalls, 0, 0);
    goals.Tell("median seconds", InColumns(beforeTheBoss(seconds), 1), "15 to 30", shortest >= 15 && longest <= 30);
    goals.Within("those of the boss", seconds.back(), 45, 60);
    goals.Tell("deaths", InColumns(deaths), "only the boss over a third",
               3 * std::ranges::max(beforeTheBoss(deaths)) <= std::reduce(deaths.begin(), deaths.end()));
    goals.Tell("mean damage, %", InColumns(danger, 1) + "  (1-3, 4-6, 7-9, boss)", "rises",
               std::ranges::adjacent_find(danger, std::greater_equal()) == danger.end());
    PrintDamageAndNames();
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
    for (std::size_t place = 0; place < byPlace.size(); ++place)
        for (double damage : byPlace[place].damage) sums[place / 3] += damage, ++counts[place / 3];
    for (std::size_t part = 0; part < sums.size(); ++part) sums[part] /= std::max(counts[part], 1.0);
    return sums;
}

void Tries::PrintDamageAndNames() const {
    std::vector<double> damage;
    for (auto& section : byPlace) damage.push_back(Median(section.damage));
    PrintRow("median damage, %", damage);
    for (auto& [name, section] : byName)
        fmt::print("  {} {:.0f} s {:.0f}% {}/{};", name, Median(section.seconds), Median(section.damage),
                   section.deaths, section.damage.size());
    fmt::print("\n");
}
