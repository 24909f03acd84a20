/*
 * Holds the settings of the hero run as plain data, in two independent parts: the schedule,
 * attempts and prices in HeroRunSettings, and a list of rewards in HeroRunRewardsSettings.
 */
#pragma once

#include <vector>

#include "settings/balance/RewardElementBalanceData.h"

// Counts from Sunday as 0 to Saturday as 6, like tm_wday in the C library. Reordering the names
// would change these numbers.
enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };
NAMES(DayOfWeek, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday)

/// The weekly hero run: when it opens, the number of attempts, and the prices for drawing and reviving heroes.
struct HeroRunSettings {
    DayOfWeek EventStart = DayOfWeek::Sunday;
    int EventStartHour = 0;
    int HeroRunDuration = 0, HeroRunAttemptsInitial = 0, HeroRunAttemptsMax = 0;
    int HeroRunAttemptsRestoreTime = 0;  ///< hours until the player gets another attempt
    // Five separate fields, not a list, so a further price needs a new member and an entry in
    // FIELDS.
    int HeroRunHeroRerollPrice1 = 0, HeroRunHeroRerollPrice2 = 0, HeroRunHeroRerollPrice3 = 0,
        HeroRunHeroRerollPrice4 = 0, HeroRunHeroRerollPrice5 = 0;
    int HeroRunHeroReviveTime = 0, HeroRunHeroReviveHourCost = 0;
    float HeroRunHeroReviveCoefficent = 0;
    int HeroRunSectionsPerEventWorld = 0;
    FIELDS(HeroRunSettings, EventStart, EventStartHour, HeroRunDuration, HeroRunAttemptsInitial, HeroRunAttemptsMax,
           HeroRunAttemptsRestoreTime, HeroRunHeroRerollPrice1, HeroRunHeroRerollPrice2, HeroRunHeroRerollPrice3,
           HeroRunHeroRerollPrice4, HeroRunHeroRerollPrice5, HeroRunHeroReviveTime, HeroRunHeroReviveHourCost,
           HeroRunHeroReviveCoefficent, HeroRunSectionsPerEventWorld)
};

// Ties one reward to a pair of world and section.
struct HeroRunRewardSettings {
    int MaxWorld = 0, MaxSection = 0;
    RewardElementBalanceData Reward;
    FIELDS(HeroRunRewardSettings, MaxWorld, MaxSection, Reward)
};

struct HeroRunRewardsSettings {
    std::vector<HeroRunRewardSettings> Rewards;
    FIELDS(HeroRunRewardsSettings, Rewards)
};
