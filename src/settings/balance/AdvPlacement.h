#pragma once

#include "engine/data/Type.h"

/// The placements: where the game offers a rewarded ad.
enum class AdvPlacement {
    fallback,
    energy0,
    gift0,
    revive,
    incomeX2,
    cinema0,
    cinema1,
    cinema2,
    luckySpin,
    idleReward,
    heroRunReRoll,
    heroRunRent
};
NAMES(AdvPlacement, fallback, energy0, gift0, revive, incomeX2, cinema0, cinema1, cinema2, luckySpin, idleReward,
      heroRunReRoll, heroRunRent)
