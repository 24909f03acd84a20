#pragma once

#include <string>

/// How far a hero has fallen behind the strongest one, and what he needs to catch up.
struct LaggingHeroData {
    std::string HeroName, CompetitorName;
    int PiecesNotEnoughCount = 0;  ///< none: levels cost only coins
    int CoinsNotEnoughCount = 0;
    int LaggingAmountByPieces = 0;  ///< levels
    int TargetLevel = 0;
};
