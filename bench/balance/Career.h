#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "balance/SimulatedPlayer.h"

/// The days of a SimulatedPlayer, until he has won all worlds or five weeks are over. Play() prints a line a day.
struct Career {
    /// Saves a career without ads in the folder "made-for", where the next two functions read it; if it isn't there,
    /// they play it. So after a change of the balance, play these careers first.
    static Career Play(int seed, bool watchesAds);
    /// The hero for whom a world, 0 to 7, is balanced: the player's save from before the battle that first won this
    /// world. None if this career never won it.
    static std::optional<std::string> HeroFor(int world, int seed);
    static int DaysWithoutAds(int seed);

    /// A player who on his fourth day raises another hero than before.
    struct Change {
        std::string before, after;  ///< his save in the evening of the third day and of the fourth
        int world;                  ///< that he hadn't won by the first of them
    };
    static Change ChangeHero(int seed);

    struct Weekend {
        double partOfTrack = 0;
        /// The coins of a hero run, divided by those of an ordinary day: the mean of the two days before it and the two
        /// after. Keys, gems and gear aren't counted.
        double payInDays = 0;
    };

    struct Day {
        int chests = 0, worldsWon = 0;
        SimulatedPlayer::Standing standing;  ///< at the end of the evening's visit
    };

    std::vector<Day> calendar;
    std::vector<int> discoveries;   ///< the section that he reached in his first battle in each world
    std::vector<double> wonOnDay;   ///< when each world was won; 1.5 is the second visit of the first day
    std::vector<Weekend> weekends;  ///< that he has seen to their end
    std::map<std::string, int> coinsBy;
    int days = 0, gemChests = 0, secondHeroOnDay = 0;
    int emptyVisits = 0;  ///< visits with nothing to claim or open
    int emptyDays = 0;    ///< days without a new best section, level, rank or piece of gear
    int errors = 0;       ///< in the log; each stalled battle logs one

    /// The day on which the player got this hero; 99: never.
    int HeroOnDay(const std::string& hero) const;
    double ShareOf(const std::string& source) const;  ///< of all the coins that he has earned
};
