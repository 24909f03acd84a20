#include "battle/level/map/EnemiesNear.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/world/Object.h"

std::vector<Combat*> FightingEnemies() {
    auto enemies = CurrentMap().GetEnemies(BattleSide::Enemy());
    std::erase_if(enemies, [](auto* enemy) { return enemy->isDie || !enemy->Enabled(); });
    return enemies;
}

Combat* NearestEnemy(glm::vec3 place, float reach) {
    Combat* nearest = nullptr;
    for (auto* enemy : FightingEnemies()) {
        const float distance = glm::length(Flat(enemy->Owner().Position() - place));
        if (distance >= reach) continue;
        nearest = enemy;
        reach = distance;
    }
    return nearest;
}
