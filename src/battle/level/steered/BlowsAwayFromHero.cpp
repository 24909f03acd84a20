#include "battle/level/steered/BlowsAwayFromHero.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/world/Object.h"

void BlowsAwayFromHero::Steer(glm::vec3 hero, float seconds) {
    const glm::vec3 place = Flat(Owner().Position());
    if (place == hero) return;
    const glm::vec3 way = Normalized(place - hero);
    if (pointer) pointer->SetRotation(LookAlong(way));

    rested += seconds;
    if (breath > 0 || (rested > secondsToRest && IsEnemyAhead(place, way))) breath += seconds / secondsToInhale;
    constexpr float swelling = 0.3f;
    if (body) body->SetLocalScale(glm::vec3(1 + swelling * breath));
    if (breath < 1) return;
    breath = rested = 0;
    Sound();
    Strike(place, 1, LookAlong(way));
}

bool BlowsAwayFromHero::IsEnemyAhead(glm::vec3 place, glm::vec3 way) const {
    constexpr float halfWidth = 2;
    return std::ranges::any_of(CurrentMap().GetEnemies(BattleSide::Enemy()), [&](auto* enemy) {
        const glm::vec3 apart = Flat(enemy->Owner().Position()) - place;
        const float along = glm::dot(apart, way);
        return !enemy->isDie && enemy->Enabled() && along > 0 && along < reach &&
               glm::distance(apart, way * along) < halfWidth;
    });
}
