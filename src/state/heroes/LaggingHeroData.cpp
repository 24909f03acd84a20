#include "state/heroes/LaggingHeroData.h"

#include <algorithm>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "state/records/PlayerState.h"

static int LevelOf(const std::string& hero) {
    return PlayerSettingsSync(hero).Level();
}

/// Of heroes at the same level, the last.
static const std::string& Strongest(const std::vector<std::string>& heroes) {
    if (heroes.empty()) throw Error("no hero is open");
    return *std::ranges::max_element(heroes.rbegin(), heroes.rend(), {}, LevelOf);
}

static LaggingHeroData Compare(const std::string& hero, const std::string& competitor) {
    int from = LevelOf(hero), to = LevelOf(competitor);
    int rating = Runtime::PlayerState().heroes.At(hero).rating;
    int coins = 0;
    for (int level = from; level < to; ++level) coins += PlayerSettingsSync(hero, level, rating).ExpToNextLevel();
    return {.HeroName = hero,
            .CompetitorName = competitor,
            .CoinsNotEnoughCount = std::max(0, coins - ToInt(Runtime::ResourceSettings().coins->Value())),
            .LaggingAmountByPieces = std::max(0, to - from),
            .TargetLevel = to};
}

std::shared_ptr<LaggingHeroData> LaggingHeroData::Find(const std::vector<std::string>& openHeroes) {
    std::vector<std::shared_ptr<LaggingHeroData>> lagging;
    for (auto& hero : openHeroes)
        if (auto data = Find(openHeroes, hero)) lagging.push_back(data);
    return lagging.empty() ? nullptr : lagging[Engine::Random().Range(0, int(lagging.size()))];
}

std::shared_ptr<LaggingHeroData> LaggingHeroData::Find(const std::vector<std::string>& openHeroes,
                                                       const std::string& hero) {
    auto data = Compare(hero, Strongest(openHeroes));
    return data.LaggingAmountByPieces < levelDeltaIsLagging ? nullptr : std::make_shared<LaggingHeroData>(data);
}
