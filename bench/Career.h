#pragma once

#include <map>
#include <string>
#include <vector>

#include "SimulatedPlayer.h"

/// The simulated player's days, until he has won everything or five weeks are over. Playing it prints a line a day.
struct Career {
    static Career Play(int seed, bool watchesAds);
    /// The hero that a world is made for, 0 to 7: the saved state at the end of the day on which seed 1 first won it.
    /// A career leaves these in the folder "made-for"; one is played when they aren't there.
    static std::string MadeFor(int world);

    std::vector<double> wonOnDay;  ///< of each world that he has won; 1.5 is the second visit of the first day
    std::vector<double> weekends;  ///< the part of each one's track that he has reached
    std::map<std::string, int> coinsBy;
    std::vector<std::string> missedGoals;
    int days = 0, gemChests = 0;

    double ShareOf(const std::string& source) const;  ///< of all the coins that he has earned
};
