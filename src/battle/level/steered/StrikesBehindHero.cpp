/*
 * Keeps one earlier place of the hero, and strikes there once he is `step` away from it, if it
 * lies in the oval and enemies still fight.
 */
#include "battle/level/steered/StrikesBehindHero.h"

#include "battle/level/map/EnemiesNear.h"
#include "engine/world/Object.h"

void StrikesBehindHero::Steer(glm::vec3 hero, float) {
    const glm::vec3 place = last.value_or(hero), apart = place - Flat(Owner().Position());
    if (last && glm::distance(place, hero) < step) return;
    last = hero;
    // On the first call `place` is `hero`, so that call only records him.
    const bool isHeard = place != hero && glm::length(glm::vec2(apart.x, apart.z) / room) < 1;
    if (!isHeard || FightingEnemies().empty()) return;
    Strike(place);
    if (invitation) invitation->SetActive(false);
}
