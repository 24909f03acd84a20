#include "state/heroes/HeroRanks.h"

#include <algorithm>

#include "settings/schema/Character.h"
#include "state/records/PlayerState.h"

bool HasBeenPlayed(const HeroData& hero) {
    return hero.level != 1 || hero.parts != 0;
}

void GiveRank(HeroData& hero, const Character& character) {
    auto highest = std::max<std::int64_t>(character.levels.size(), 1);
    hero.level = int(std::clamp<std::int64_t>(std::int64_t(hero.level) * 3, 1, highest));
    hero.rating = character.levels.empty() ? 1 : std::max(character.levels[hero.level - 1].ratingNeeded, 1);
}
