#pragma once

#include <optional>
#include <string>
#include <vector>

#include "settings/schema/TimeSpan.h"

/// A condition on the player's progress. It holds when every field that is set holds.
struct ConditionBalanceData {
    std::vector<std::string> existingHeroes;
    bool anyLaggingHero = false;
    std::optional<int> levelPassed;
    TimeSpan pauseBetweenOffer;
    std::optional<bool> uniqueSpecialOfferTargetHero;
    std::optional<std::string> laggingHero;
    std::optional<int> currentLevel;
    std::optional<bool> inGameNow;
    std::optional<std::string> featureEnabled;
    std::optional<bool> slotsEnabled;
    std::optional<int> currentSectionNum;
    std::optional<bool> uniqueContent, hasNotDressedGear, canUpgradeAnyGear, canFuseAnyGear, hasKeysChest;
    std::optional<int> levelLower;
    std::string tutorialDone;
    std::optional<bool> isPayingUser, isCinemaOpened, hasAnyDressedGear, hasAnyUpgradedGear;
    std::optional<int> maxSectionHigher, hardModeMaxSectionHigher;
    std::optional<bool> giftExist;
    std::optional<int> keyChestOpenedCount, unlockedHeroesCount, upgradeHeroesCount, winLeaderBoardCount,
        upgradeGearCount, fuseGearCount, killMonstersCount;
    std::optional<bool> joinSocialDiscord;
    std::optional<int> openAnyChestCount, startCompanyCount, sessionNumHigher;
    FIELDS(ConditionBalanceData, existingHeroes, anyLaggingHero, levelPassed, pauseBetweenOffer,
           uniqueSpecialOfferTargetHero, laggingHero, currentLevel, inGameNow, featureEnabled, slotsEnabled,
           currentSectionNum, uniqueContent, hasNotDressedGear, canUpgradeAnyGear, canFuseAnyGear, hasKeysChest,
           levelLower, tutorialDone, isPayingUser, isCinemaOpened, hasAnyDressedGear, hasAnyUpgradedGear,
           maxSectionHigher, hardModeMaxSectionHigher, giftExist, keyChestOpenedCount, unlockedHeroesCount,
           upgradeHeroesCount, winLeaderBoardCount, upgradeGearCount, fuseGearCount, killMonstersCount,
           joinSocialDiscord, openAnyChestCount, startCompanyCount, sessionNumHigher)
};
