#pragma once

#include <vector>

#include "settings/balance/RewardElementBalanceData.h"

/// Chooses receipts and hero parts at random. The result has one element for each kind that was chosen.
class RollRewardHelper {
public:
    /// The most that one call can choose. Each piece is chosen separately, so a mistake in the balance, such as a count
    /// of a billion, would freeze the game.
    static constexpr int mostAtOnce = 1000;

    static GearType RollGearType();  ///< never returns a hat
    static std::vector<RewardElementBalanceData> RollScrolls(int count);
    /// Chooses only parts of heroes that the player has.
    static std::vector<RewardElementBalanceData> RollParts(int count);
};
