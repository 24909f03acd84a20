#pragma once

struct ConditionBalanceData;
struct ConditionResult;

/// Each answers one criterion of a condition from the running game. What isn't asked holds.
struct CommonConditions {
    using Check = ConditionResult(const ConditionBalanceData&);

    static Check CheckAll;

    // How far he has come
    static Check CheckLevelPassed, CheckCurrentLevel, CheckLevelLower, CheckMaxSectionHigher,
        CheckHardModeMaxSectionHigher, CheckSessionNum, CheckTutorialDone;

    // The game as it runs now
    static Check CheckInGameNow, CheckFeatureEnabled, CheckCurrentSectionNum, CheckSlotEnabled, CheckHasKeysChest,
        CheckIsPayingUser, CheckCinemaOpened;

    // His gear
    static Check CheckCanUpgradeAnyGear, CheckHasUpgradedGear, CheckHasNotDressedGear, CheckHasDressedGear,
        CheckCanFuse;

    // What achievements count
    static Check CheckStartCompanyCount, CheckKeyOpenedKeyChestCount, CheckOpenedAnyChestCount, CheckKillMonstersCount,
        CheckUnlockedHeroesCount, CheckUpgradeHeroesCount, CheckLeaderboardWinCount, CheckUpgradeGearCount,
        CheckFuseGearCount, CheckJoinSocialDiscord;
};
