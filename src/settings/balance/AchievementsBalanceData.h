#pragma once

#include <string>
#include <vector>

#include "settings/balance/ConditionBalanceData.h"
#include "settings/balance/RewardElementBalanceData.h"

struct AchievementBalanceData {
    ConditionBalanceData achievementSuccessCondition;
    RewardElementBalanceData reward;
    std::string iconId;
    FIELDS(AchievementBalanceData, achievementSuccessCondition, reward, iconId)
};

/// Achievements of one kind with rising difficulty; the player works on one at a time.
struct AchievementsSequenceBalanceData {
    std::string id;
    bool disabled = false;
    std::vector<AchievementBalanceData> achievements;
    FIELDS(AchievementsSequenceBalanceData, id, disabled, achievements)
};

struct AchievementsBalanceData {
    std::vector<AchievementsSequenceBalanceData> achievementsSequences;
    std::vector<std::string> triggers, conditions;
    FIELDS(AchievementsBalanceData, achievementsSequences, triggers, conditions)
};
