#pragma once

#include <vector>

#include "settings/balance/RewardElementBalanceData.h"

/// One position of the lucky spin's wheel.
struct LuckySpinSequenceElementBalanceData {
    std::vector<RewardElementBalanceData> rewardsPool;
    float weight = 0;
    FIELDS(LuckySpinSequenceElementBalanceData, rewardsPool, weight)
};

struct LuckySpinSequenceBalanceData {
    int maxLevel = 0;
    std::vector<LuckySpinSequenceElementBalanceData> elements, advElements;
    FIELDS(LuckySpinSequenceBalanceData, maxLevel, elements, advElements)
};

struct LuckySpinBalanceData {
    std::vector<LuckySpinSequenceBalanceData> luckySpinSequences, hardModeLuckySpinSequences;
    FIELDS(LuckySpinBalanceData, luckySpinSequences, hardModeLuckySpinSequences)
};
