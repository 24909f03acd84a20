#pragma once

#include <string>

#include "engine/data/Type.h"

/// What a reward was worth, for the statistics.
struct RewardStatData {
    int EnergyCount = 0, CoinsCount = 0, GemsCount = 0, KeysCount = 0;
    OrderedMap<std::string, int> HeroTokens;  ///< parts, by hero

    bool IsNoReward() const;  ///< keys alone are none
    void Merge(const RewardStatData&);
};
