#pragma once

#include <string>
#include <vector>

#include "engine/data/Type.h"

struct LootBoxAction;

/// The amounts in a reward that are reported to analytics.
struct RewardStatData {
    int EnergyCount = 0, CoinsCount = 0, GemsCount = 0, KeysCount = 0;
    OrderedMap<std::string, int> HeroTokens;  ///< number of parts for each hero

    /// The coins, gems, energy and parts in a loot box. Defined in RewardItems.cpp, because it
    /// needs the classes of these rewards.
    static RewardStatData Of(const std::vector<LootBoxAction>&);

    bool IsNoReward() const;  ///< whether there is nothing, or nothing but keys
    void Merge(const RewardStatData&);
};
