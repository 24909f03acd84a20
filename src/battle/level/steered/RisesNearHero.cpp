/*
 * Gathers `raised` while the hero is near and loses it while he is away; at 1 it strikes and
 * starts again from 0. Body and fill are set from that value.
 */
#include "battle/level/steered/RisesNearHero.h"

#include "battle/level/map/EnemiesNear.h"
#include "engine/world/Object.h"

void RisesNearHero::OnStart() {
    Needs(body && fill, "a body and a fill");
}

void RisesNearHero::Steer(glm::vec3 hero, float seconds) {
    const bool rises = glm::distance(hero, Flat(Owner().Position())) < reach;
    raised = std::max(raised + (rises ? seconds / secondsUp : -seconds / secondsDown), 0.f);
    if (raised >= 1) {
        raised = 0;
        Strike(Owner().Position());
        ShakeCamera();
    }
    constexpr float speedOfFall = 26;  // in units per second
    const glm::vec3 place = body->Local().position;
    // It climbs at once with `raised`, but falls at a limited speed, so after the strike it drops
    // from 3 to 0 in about 0.12 seconds instead of jumping.
    const float height = std::max(glm::mix(low, high, raised), place.y - speedOfFall * seconds);
    body->SetLocalPosition({place.x, height, place.z});
    fill->SetLocalScale(glm::vec3(raised));
    if (shine) shine->SetActive(!rises && IsEnemyNear(Owner().Position(), reach));
}
