#pragma once

#include <vector>

#include "engine/data/Type.h"

/// What a player earns per hour of absence, before the reduction for long absences, while `world`, counted from 1, is
/// the furthest that the player has reached.
struct IdleRewardRangeSettings {
    int world = 0;
    float coinsRate = 0, keysRate = 0, scrollsRate = 0, tokensRate = 0;
    FIELDS(IdleRewardRangeSettings, world, coinsRate, keysRate, scrollsRate, tokensRate)
};

struct IdleRewardSettings {
    std::vector<IdleRewardRangeSettings> IdleRewardRanges;
    FIELDS(IdleRewardSettings, IdleRewardRanges)
};
