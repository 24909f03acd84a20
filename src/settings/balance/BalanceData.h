#pragma once

#include <string>

#include "engine/data/TypeInSource.h"
#include "settings/balance/AchievementsBalanceData.h"
#include "settings/balance/AdPlaceBalanceData.h"
#include "settings/balance/AdvPlacement.h"
#include "settings/balance/ConditionBalanceData.h"
#include "settings/balance/DailyRewardBalanceData.h"
#include "settings/balance/LuckySpinBalanceData.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "settings/balance/StageRewardsBalanceData.h"
#include "settings/balance/TriggerBalanceData.h"
#include "settings/balance/TutorialBalanceData.h"

struct RateUSBalanceData {
    int winCountInRowToCanShow = 0, canShowAfterLevel = 0, levelsDelayBetweenRateAsk = 0;
    FIELDS(RateUSBalanceData, winCountInRowToCanShow, canShowAfterLevel, levelsDelayBetweenRateAsk)
};

/// How often a hero can be revived in one level.
struct EconomyMiscBalanceData {
    int adRevivePerSessionCount = 0, gemRevivePerSessionCount = 0, sumRevivePerSessionCount = 0;
    FIELDS(EconomyMiscBalanceData, adRevivePerSessionCount, gemRevivePerSessionCount, sumRevivePerSessionCount)
};

struct EconomyBalanceData {
    OrderedMap<AdvPlacement, AdPlaceBalanceData> adPlaces;
    ShopHelperBalanceData shopHelperBalanceData;
    OrderedMap<int, ShopItemBalanceData> shopItems;
    OrderedMap<std::string, ConditionBalanceData> conditions;
    OrderedMap<std::string, TriggerBalanceData> triggers;
    OrderedMap<std::string, ShopItemGroupBalanceData> groups;
    RateUSBalanceData rateUs;
    EconomyMiscBalanceData misc;
    DailyRewardBalanceData dailyReward;
    AchievementsBalanceData achievementsBalanceData;
    LuckySpinBalanceData luckySpinBalanceData;
    StageRewardsBalanceData stageRewardsBalanceData;
    FIELDS(EconomyBalanceData, adPlaces, shopHelperBalanceData, shopItems, conditions, triggers, groups, rateUs, misc,
           dailyReward, achievementsBalanceData, luckySpinBalanceData, stageRewardsBalanceData)
};

/// The economy and the tutorials. Remote flags can change them without a new version of the game.
struct BalanceData {
    EconomyBalanceData economyBalanceData;
    AllTutorialsBalanceData allTutorialsBalanceData;
    FIELDS(BalanceData, economyBalanceData, allTutorialsBalanceData)
};

TYPE_IN_SOURCE(BalanceData)
