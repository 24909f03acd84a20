#pragma once

#include <string>
#include <vector>

#include "settings/balance/RewardElementBalanceData.h"

struct DailyRewardProgressionBalanceData {
    std::vector<RewardElementBalanceData> elements;  ///< one reward for each day
    FIELDS(DailyRewardProgressionBalanceData, elements)
};

struct DailyRewardBalanceData {
    std::vector<DailyRewardProgressionBalanceData> progressions;
    std::vector<std::string> conditions, triggers;
    FIELDS(DailyRewardBalanceData, progressions, conditions, triggers)
};
