#pragma once

#include <vector>

#include "settings/balance/RewardElementBalanceData.h"

/// Receipts and hero parts by chance, as if the balance had listed them: one element for each kind that came up.
class RollRewardHelper {
public:
    /// Each piece is drawn by itself. A wrong digit in the balance asks for billions, and would stop the game for ever.
    static constexpr int mostAtOnce = 1000;

    static GearType RollGearType();  ///< never a hat
    static std::vector<RewardElementBalanceData> RollScrolls(int count);
    /// Of the heroes that the player has.
    static std::vector<RewardElementBalanceData> RollParts(int count);
};
