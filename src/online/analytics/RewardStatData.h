#pragma once

#include <string>
#include <vector>

#include "engine/data/Type.h"

struct LootBoxAction;

/// The amounts in a reward, as they are reported to analytics.
struct RewardStatData {
    int EnergyCount = 0, CoinsCount = 0, GemsCount = 0, KeysCount = 0;
    OrderedMap<std::string, int> HeroTokens;  ///< parts, by hero

    /// What a loot box holds: coins, gems, energy and parts. Defined beside those kinds, in RewardItems.cpp.
    static RewardStatData Of(const std::vector<LootBoxAction>&);

    bool IsNoReward() const;  ///< keys don't count
    void Merge(const RewardStatData&);
};
