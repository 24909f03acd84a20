#pragma once

#include <memory>
#include <string>
#include <vector>

/// How far a hero has fallen behind the strongest one, and what he needs to catch up.
struct LaggingHeroData {
    std::string HeroName, CompetitorName;
    int PiecesNotEnoughCount = 0;  ///< none: levels cost only coins
    int CoinsNotEnoughCount = 0;
    int LaggingAmountByPieces = 0;  ///< levels
    int TargetLevel = 0;

    /// From so many levels on a hero lags.
    static constexpr int levelDeltaIsLagging = 2;

    /// Any one of the heroes that lag, or nullptr. At least one of these must be open.
    static std::shared_ptr<LaggingHeroData> Find(const std::vector<std::string>& openHeroes);
    /// That hero, or nullptr when he doesn't lag.
    static std::shared_ptr<LaggingHeroData> Find(const std::vector<std::string>& openHeroes, const std::string& hero);
};
