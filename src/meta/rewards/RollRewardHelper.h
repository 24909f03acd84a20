#pragma once

#include <vector>

#include "settings/balance/RewardElementBalanceData.h"

/// Draws random receipts and hero parts. The result has one element for each kind that was drawn.
class RollRewardHelper {
public:
    /// The limit for one call, since each piece is drawn separately: a mistake in the balance could ask for billions
    /// and freeze the game.
    static constexpr int mostAtOnce = 1000;

    static GearType RollGearType();  ///< never a hat
    static std::vector<RewardElementBalanceData> RollScrolls(int count);
    /// Only for heroes that the player has.
    static std::vector<RewardElementBalanceData> RollParts(int count);
};
