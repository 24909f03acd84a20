#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Type.h"
#include "settings/balance/RewardElementBalanceData.h"

struct DailyRewardsData {
    std::int64_t lastGetRewardTimeStamp = 0;
    int currentProgressionKey = 0;
    int currentProgressionStep = 0;
    int lastGetRewardDay = 0;  ///< the local date in days since 1970; 0 in older saves, which have only the time stamp

    SAVED_FIELDS(DailyRewardsData, lastGetRewardTimeStamp, currentProgressionKey, currentProgressionStep,
                 lastGetRewardDay)
};

struct AchievementsSequenceData {
    int currentStage = 0;
    bool isFinished = false;

    SAVED_FIELDS(AchievementsSequenceData, currentStage, isFinished)
};

struct AchievementsData {
    /// The achievements by the id of their sequence.
    OrderedMap<std::string, AchievementsSequenceData> achievementsData;

    SAVED_FIELDS(AchievementsData, achievementsData)
};

struct StagePointerData {
    int chapter = 0;
    int stage = 0;

    SAVED_FIELDS(StagePointerData, chapter, stage)
};

struct StageRewardsData {
    StagePointerData lastClaimedStage;
    StagePointerData lastClaimedStageHardMode;

    SAVED_FIELDS(StageRewardsData, lastClaimedStage, lastClaimedStageHardMode)
};

/// The reward for the time that the player was away, rolled once and kept until it is claimed.
struct IdleRewardsData {
    std::optional<std::vector<RewardElementBalanceData>> RolledReward;
    std::optional<std::vector<RewardElementBalanceData>> RolledPremiumReward;

    SAVED_FIELDS(IdleRewardsData, RolledReward, RolledPremiumReward)
};
