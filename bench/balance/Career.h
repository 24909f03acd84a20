#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "balance/SimulatedPlayer.h"

/// Plays a SimulatedPlayer day by day, until he has won all worlds or five weeks are over, and keeps what he achieved.
struct Career {
    enum class Habit {
        Plain,        ///< raises only his first hero, and watches no ads
        WatchesAds,   ///< watches all ads that bring something
        ChangesHero,  ///< raises his second hero as soon as he has him
    };
    /// Plays a career and prints a line for each day. A plain career is also saved in the folder "made-for". HeroFor()
    /// and PlainDays() read that folder, and only play the career if it isn't there. So play the careers again after
    /// changing the balance.
    static Career Play(int seed, Habit);
    /// The player's save from just before the battle that first won this world (0 to 7). The world is balanced for this
    /// hero. Empty if the career never won the world.
    static std::optional<std::string> HeroFor(int world, int seed);
    static int PlainDays(int seed);

    /// Saves of a player who begins to raise another hero on his fourth day.
    struct Change {
        std::string before, after;  ///< the saves at the end of the third and of the fourth day
        int world;                  ///< the first world that he hadn't won by the end of the third day
    };
    static Change ChangeHero(int seed);

    struct Weekend {
        double partOfTrack = 0;
        /// The coins earned in a hero run, divided by the coins of an ordinary day: the average of the two days before
        /// the weekend and the two days after it. Keys, gems and gear aren't counted.
        double payInDays = 0;
    };

    struct Day {
        int chests = 0, worldsWon = 0;
        SimulatedPlayer::Standing standing;  ///< at the end of the evening's visit
    };

    std::vector<Day> calendar;
    std::vector<int> discoveries;   ///< for each world, the section that the player reached in his first battle there
    std::vector<double> wonOnDay;   ///< the day when the player won it; 1.5: the second visit of day 1
    std::vector<Weekend> weekends;  ///< weekends with a hero run that was over before the career ended
    std::map<std::string, int> coinsBy;
    int days = 0, gemChests = 0, secondHeroOnDay = 0;
    int emptyVisits = 0;  ///< visits with nothing to claim or open
    int emptyDays = 0;    ///< days without a new best section, level, rank or piece of gear
    int errors = 0;       ///< errors in the log; each stalled battle logs one

    /// The day on which the player got this hero; 99: never.
    int HeroOnDay(const std::string& hero) const;
    double ShareOf(const std::string& source) const;  ///< part of all earned coins that came from this source
};
