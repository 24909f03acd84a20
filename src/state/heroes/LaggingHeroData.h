#pragma once

#include <string>

/// How many levels a hero is behind the player's strongest hero, and what it costs to catch up.
struct LaggingHeroData {
    std::string HeroName, CompetitorName;
    int PiecesNotEnoughCount = 0;  ///< always 0, since levels cost only coins
    int CoinsNotEnoughCount = 0;
    int LaggingAmountByPieces = 0;  ///< the number of levels that the hero is behind
    int TargetLevel = 0;
};
