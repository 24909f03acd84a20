#pragma once

#include <vector>

#include "settings/balance/RewardElementBalanceData.h"

/// Receipts and hero parts by chance, as if the balance had listed them: one element for each kind that came up.
class RollRewardHelper {
public:
    static GearType RollGearType();  ///< never a hat
    static std::vector<RewardElementBalanceData> RollScrolls(int count);
    /// Of the heroes that the player has.
    static std::vector<RewardElementBalanceData> RollParts(int count);
};
