/*
 * Points away from the hero, inhales once it has rested and an enemy is in its way, and blows when
 * `breath` reaches 1.
 */
#include "battle/level/steered/BlowsAwayFromHero.h"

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

    constexpr float width = 4;
    rested += seconds;
    // A breath once begun goes on even if the enemy leaves, and the hero can still turn it.
    if (breath > 0 || (rested > secondsToRest && IsEnemyInWay(place, way, reach, width)))
        breath += seconds / secondsToInhale;
    constexpr float swelling = 0.3f;
    body->SetLocalScale(glm::vec3(1 + swelling * breath));
    if (breath < 1) return;
    breath = rested = 0;
    Sound();
    Strike(place, 1, LookAlong(way));
}
