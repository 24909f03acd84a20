#include <algorithm>

#include "core/Runtime.h"
#include "engine/base/AnyOf.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "meta/conditions/ConditionChecker.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "state/records/PlayerState.h"

int ConditionChecker::TheoryMaxLevelByParts(const std::string& heroName) {
    return PlayerSettingsSync(heroName).Level();
}

/// The hero with the highest level. If there are several, the last of them.
static std::string Strongest(const std::vector<std::string>& heroes) {
    if (heroes.empty()) throw Error("no hero is unlocked");
    return *std::ranges::max_element(heroes.rbegin(), heroes.rend(), {}, ConditionChecker::TheoryMaxLevelByParts);
}

LaggingHeroData ConditionChecker::GetLaggingData(const std::string& heroName, const std::string& competitorName) {
    int from = TheoryMaxLevelByParts(heroName), to = TheoryMaxLevelByParts(competitorName);
    int rating = Runtime::PlayerState().heroes.At(heroName).rating;
    int coins = 0;
    for (int level = from; level < to; ++level) coins += PlayerSettingsSync(heroName, level, rating).ExpToNextLevel();
    int owned = ToInt(Runtime::ResourceSettings().coins->Value());
    return {.HeroName = heroName,
            .CompetitorName = competitorName,
            .CoinsNotEnoughCount = std::max(0, ToInt(double(coins) - owned)),
            .LaggingAmountByPieces = std::max(0, to - from),
            .TargetLevel = to};
}

std::shared_ptr<LaggingHeroData> ConditionChecker::GetLaggingHeroData() const {
    std::vector<std::shared_ptr<LaggingHeroData>> lagging;
    for (auto& hero : getBoughtHeroes())
        if (auto data = GetLaggingHeroData(hero)) lagging.push_back(data);
    return lagging.empty() ? nullptr : AnyOf(lagging);
}

std::shared_ptr<LaggingHeroData> ConditionChecker::GetLaggingHeroData(const std::string& targetHero) const {
    auto data = GetLaggingData(targetHero, Strongest(getBoughtHeroes()));
    return data.LaggingAmountByPieces < levelDeltaIsLagging ? nullptr : std::make_shared<LaggingHeroData>(data);
}
