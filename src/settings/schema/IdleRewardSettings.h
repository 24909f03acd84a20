#pragma once

#include <vector>

#include "engine/data/Type.h"

/// The reward for an hour of absence, for players who have reached this world.
struct IdleRewardRangeSettings {
    int world = 0;
    float coinsRate = 0, keysRate = 0, scrollsRate = 0, tokensRate = 0;
    FIELDS(IdleRewardRangeSettings, world, coinsRate, keysRate, scrollsRate, tokensRate)
};

struct IdleRewardSettings {
    std::vector<IdleRewardRangeSettings> IdleRewardRanges;
    FIELDS(IdleRewardSettings, IdleRewardRanges)
};
