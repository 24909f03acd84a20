/*
 * Turns the distance that its owner has moved since the last call into growth and rolling. At full
 * size near an enemy, it strikes and goes back to size 1.
 */
#include "battle/level/steered/GrowsAsItRolls.h"

#include "battle/level/map/EnemiesNear.h"
#include "engine/world/Object.h"

void GrowsAsItRolls::OnStart() {
    Needs(bool(ball), "a ball");
}

void GrowsAsItRolls::Steer(glm::vec3, float) {
    const glm::vec3 place = Flat(Owner().Position()), way = place - last.value_or(place);
    last = place;
    size = std::min(size + growth * glm::length(way), largest);
    if (size >= largest && IsEnemyNear(place, reach * size)) {
        size = 1;
        Sound();
        Strike(place);
    }
    Owner().SetLocalScale(glm::vec3(size));
    constexpr float degreesPerUnit = 45;
    // A larger ball turns less on the same way: one unit is 45 degrees at size 1, but 22.5 at size
    // 2.
    angle += std::copysign(glm::length(way), way.x) * degreesPerUnit / size;
    ball->SetLocalRotation(FromAngles({0, angle, 0}));
}
