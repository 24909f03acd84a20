#pragma once

struct ConditionBalanceData;
struct ConditionResult;

/// Each function checks one criterion of a condition against the current state of the game. A criterion
/// without a value is always satisfied.
struct CommonConditions {
    using Check = ConditionResult(const ConditionBalanceData&);

    static Check CheckAll;

    // The player's progress
    static Check CheckLevelPassed, CheckCurrentLevel, CheckLevelLower, CheckMaxSectionHigher,
        CheckHardModeMaxSectionHigher, CheckSessionNum, CheckTutorialDone;

    // The state of the running game
    static Check CheckInGameNow, CheckFeatureEnabled, CheckCurrentSectionNum, CheckSlotEnabled, CheckHasKeysChest,
        CheckIsPayingUser, CheckCinemaOpened;

    // The player's gear
    static Check CheckCanUpgradeAnyGear, CheckHasUpgradedGear, CheckHasNotDressedGear, CheckHasDressedGear,
        CheckCanFuse;

    // Counters for achievements
    static Check CheckStartCompanyCount, CheckKeyOpenedKeyChestCount, CheckOpenedAnyChestCount, CheckKillMonstersCount,
        CheckUnlockedHeroesCount, CheckUpgradeHeroesCount, CheckLeaderboardWinCount, CheckUpgradeGearCount,
        CheckFuseGearCount, CheckJoinSocialDiscord;
};
