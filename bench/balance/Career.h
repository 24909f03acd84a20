#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "balance/SimulatedPlayer.h"

/// The simulated player's days, until he has won everything or five weeks are over. Playing it prints a line a day.
struct Career {
    /// One without ads leaves what the next two tell in the folder "made-for"; they play it when that isn't there. So
    /// after a change of the balance, play these careers first.
    static Career Play(int seed, bool watchesAds);
    /// The hero that a world is made for, 0 to 7: the saved state with which he went into the battle that first won it.
    /// What that brought him is for the next one. None if he has never won it.
    static std::optional<std::string> MadeFor(int world, int seed);
    static int DaysWithoutAds(int seed);

    struct Weekend {
        double partOfTrack = 0;
        /// The hero run's coins against all those of a day, in the two days before it and the two after. Its keys, gems
        /// and gear come on top.
        double payInDays = 0;
    };

    struct Day {
        int chests = 0, worldsWon = 0;
        SimulatedPlayer::Standing standing;  ///< as he leaves in the evening
    };

    std::vector<Day> calendar;
    std::vector<int> discoveries;   ///< the section that he reached in his first battle in each world
    std::vector<double> wonOnDay;   ///< of each world that he has won; 1.5 is the second visit of the first day
    std::vector<Weekend> weekends;  ///< that he has seen to their end
    std::map<std::string, int> coinsBy;
    int days = 0, gemChests = 0, secondHeroOnDay = 0;
    int emptyVisits = 0;  ///< with nothing to claim or open
    int emptyDays = 0;    ///< without a new best section, level, rank or piece of gear
    int errors = 0;       ///< in the log; a stall is one

    /// When that hero joined him; 99 when he never did.
    int FriendOnDay(const std::string& hero) const;
    double ShareOf(const std::string& source) const;  ///< of all the coins that he has earned
};
