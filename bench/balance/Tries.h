#pragma once

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "balance/PlainBattle.h"

class Goals;

/// Returns 0 if there are no values.
double Median(std::vector<double>);
/// Returns the value that nine of ten values don't exceed; 0 if there are none.
double WorstTenth(std::vector<double>);

/// Figures of several battles in the same world, summed up by section.
class Tries {
public:
    explicit Tries(const std::vector<PlainBattle>&);

    int wins = 0, stalls = 0;
    int TimesAtTheBoss() const { return int(byPlace.back().damage.size()); }

    void Print() const;
    /// Prints the figures beside their goals for this world (0 to 7: the four worlds, then the same four in hard mode).
    void Judge(Goals&, int world) const;
    /// Lists what each section costs a hero who doesn't dodge, the mildest first.
    void JudgeStanding(Goals&&) const;

private:
    struct Section {
        std::vector<double> seconds;         ///< seconds in the section, for each try that got through it
        std::vector<double> waits;           ///< the longest time without a kill, for those tries
        std::map<std::string, int> awaited;  ///< how often each kind of enemy ended the longest time without a kill
        std::vector<double> lastFew;         ///< how long the last three enemies lived, for those tries
        std::vector<double> damage;          ///< percent of health lost, for each try that reached the section
        std::vector<double> atOnce;          ///< the most enemies alive at once, for each try that got through
        int deaths = 0;
    };
    std::vector<double> Seconds() const;
    std::vector<double> Deaths() const;
    /// The mean damage in the sections 1 to 3, 4 to 6 and 7 to 9, and in the boss's section. It is the mean, since the
    /// median of many sections is 0.
    std::vector<double> Danger() const;
    void JudgeBlows(Goals&) const;
    void JudgeCrowds(Goals&, int world) const;
    void PrintDamageAndNames() const;

    std::array<Section, 10> byPlace;
    std::map<std::string, Section> byName;
    std::vector<double> killed, choices;               // of each won battle: enemies killed, and abilities chosen
    std::set<std::string> kinds;                       // kinds of enemies killed before the boss's section
    std::map<std::string, std::vector<double>> blows;  // as in PlainBattle, of all battles
};
