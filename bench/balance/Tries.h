#pragma once

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "balance/PlainBattle.h"

class Goals;

/// 0 without values.
double Median(std::vector<double>);
/// What nine of ten values don't exceed.
double WorstTenth(std::vector<double>);

/// Battles in one world, summed up by section.
class Tries {
public:
    explicit Tries(const std::vector<PlainBattle>&);

    int wins = 0, stalls = 0;
    int TimesAtTheBoss() const { return int(byPlace.back().damage.size()); }

    void Print() const;
    /// Prints the figures beside their goals in this world, from 0; the hard worlds follow the normal ones.
    void Judge(Goals&, int world) const;

private:
    struct Section {
        std::vector<double> seconds;         ///< of the tries that got through
        std::vector<double> waits;           ///< the longest without a kill, in the same tries
        std::map<std::string, int> awaited;  ///< how often each kind ended it
        std::vector<double> damage;          ///< of all tries that came there, in percent of the hero's health
        std::vector<double> atOnce;          ///< the most enemies at once, in tries that got through
        int deaths = 0;
    };
    std::vector<double> Seconds() const;
    std::vector<double> Deaths() const;
    /// The mean damage in the sections 1 to 3, 4 to 6, 7 to 9, and in the boss's. Medians wouldn't tell: many are 0.
    std::vector<double> Danger() const;
    void JudgeCrowds(Goals&, int world) const;
    void PrintDamageAndNames() const;

    std::array<Section, 10> byPlace;
    std::map<std::string, Section> byName;
    std::vector<double> killed, choices;  // in each won run
    std::set<std::string> kinds;          // of enemies, without the boss and his helpers
};
