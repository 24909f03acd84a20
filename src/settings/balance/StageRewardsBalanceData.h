#pragma once

#include <string>
#include <vector>

#include "settings/balance/RewardElementBalanceData.h"

/// A reward for a stage of a chapter. Chapters and stages are counted from 1.
struct StageRewardBalanceData {
    int targetChapter = 0, targetStage = 0;
    std::vector<RewardElementBalanceData> rewards;
    FIELDS(StageRewardBalanceData, targetChapter, targetStage, rewards)
};

struct StageRewardsBalanceData {
    std::vector<std::string> triggers, conditions;
    std::vector<StageRewardBalanceData> rewardsSequence, hardModeRewardsSequence;
    int sectionsPerChapter = 50;
    FIELDS(StageRewardsBalanceData, triggers, conditions, rewardsSequence, hardModeRewardsSequence, sectionsPerChapter)
};
