/*
 * Finds the shooter nearest to the hero and hides the mark's picture if he shoots from the side
 * where the mark lies.
 */
#include "battle/level/steered/LeeSide.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/draw/arena/IconView.h"
#include "engine/world/Object.h"

void LeeSide::Steer(glm::vec3 hero, float) {
    const glm::vec3 road = Flat(Owner().Parent()->Parent()->Position());
    float nearest = std::numeric_limits<float>::max(), side = 0;
    for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) {
        const glm::vec3 place = Flat(enemy->Owner().Position()), offset = place - road;
        const bool isShooter = std::abs(offset.x) > range.x && std::abs(offset.z) < range.y;
        if (!isShooter || enemy->isDie || !enemy->Enabled() || glm::distance(place, hero) > nearest) continue;
        nearest = glm::distance(place, hero);
        side = offset.x;
    }
    // With `side` -6 and the mark at x = -2, the product is 12 and it hides. Without a shooter
    // `side` stays 0, so it shows.
    Owner().Find<IconView>()->SetEnabled(side * Owner().Local().position.x <= 0);
}
