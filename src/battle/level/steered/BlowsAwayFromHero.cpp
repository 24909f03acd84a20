#include "battle/level/steered/BlowsAwayFromHero.h"

#include <algorithm>

#include "battle/actors/combat/Combat.h"
#include "battle/level/map/EnemiesNear.h"
#include "engine/world/Object.h"

void BlowsAwayFromHero::OnStart() {
    Needs(body && pointer, "a body and a pointer");
}

void BlowsAwayFromHero::Steer(glm::vec3 hero, float seconds) {
    const glm::vec3 place = Flat(Owner().Position());
    if (place == hero) return;
    const glm::vec3 way = Normalized(place - hero);
    pointer->SetRotation(LookAlong(way));

    rested += seconds;
    if (breath > 0 || (rested > secondsToRest && IsEnemyAhead(place, way))) breath += seconds / secondsToInhale;
    constexpr float swelling = 0.3f;
    body->SetLocalScale(glm::vec3(1 + swelling * breath));
    if (breath < 1) return;
    breath = rested = 0;
    Sound();
    Strike(place, 1, LookAlong(way));
}

bool BlowsAwayFromHero::IsEnemyAhead(glm::vec3 place, glm::vec3 way) const {
    constexpr float halfWidth = 2;
    return std::ranges::any_of(FightingEnemies(), [&](auto* enemy) {
        const glm::vec3 there = Flat(enemy->Owner().Position());
        return glm::dot(there - place, way) > 0 &&
               glm::distance(there, NearestOnLine(there, place, place + way * reach)) < halfWidth;
    });
}
