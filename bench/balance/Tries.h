#pragma once

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "balance/PlainBattle.h"

class Goals;

/// Of none, 0.
double Median(std::vector<double>);

/// Battles in one world, summed up by section.
class Tries {
public:
    explicit Tries(const std::vector<PlainBattle>&);

    int wins = 0, stalls = 0;
    int TimesAtTheBoss() const { return int(byPlace.back().damage.size()); }

    void Print() const;
    /// Prints it beside what is wanted of that world, from 0; the hard ones follow the others.
    void Judge(Goals&, int world) const;

private:
    struct Section {
        std::vector<double> seconds;  ///< of those who got through
        std::vector<double> damage;   ///< of all who came, in percent of their health
        std::vector<double> atOnce;   ///< enemies, for those who got through
        int deaths = 0;
    };
    std::vector<double> Seconds() const;
    std::vector<double> Deaths() const;
    /// The mean damage of a section in each third of the way, then the boss's. Medians wouldn't tell: many are 0.
    std::vector<double> Danger() const;
    void JudgeCrowds(Goals&, int world) const;
    void PrintDamageAndNames() const;

    std::array<Section, 10> byPlace;
    std::map<std::string, Section> byName;
    std::vector<double> killed, choices;  // in each won run
    std::set<std::string> kinds;          // without the boss and his helpers
};
