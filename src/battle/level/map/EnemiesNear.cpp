/*
 * Finds the hero's enemies on the current map and measures how they stand to a place on the
 * ground. The list is built anew on each call, without the dead and the disabled, and is empty
 * when nobody is left.
 */
#include "battle/level/map/EnemiesNear.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/world/Object.h"

std::vector<Combat*> FightingEnemies() {
    auto enemies = CurrentMap().GetEnemies(BattleSide::Enemy());
    std::erase_if(enemies, [](auto* enemy) { return enemy->isDie || !enemy->Enabled(); });
    return enemies;
}

float DistanceToCrowd(glm::vec3 place, int crowd) {
    std::vector<float> distances;
    for (auto* enemy : FightingEnemies()) distances.push_back(glm::length(Flat(enemy->Owner().Position() - place)));
    if (distances.empty()) return std::numeric_limits<float>::infinity();
    std::ranges::sort(distances);
    // With three enemies, a crowd of 5 gives index 2, the farthest one; a crowd of 0 or less
    // counts as 1.
    return distances[std::min(distances.size(), std::size_t(std::max(crowd, 1))) - 1];
}

Combat* NearestOf(const std::vector<Combat*>& fighters, glm::vec3 place, float reach) {
    Combat* nearest = nullptr;
    for (auto* fighter : fighters) {
        const float distance = glm::length(Flat(fighter->Owner().Position() - place));
        // `reach` shrinks to the best distance so far, so of two equally near fighters the first
        // one wins.
        if (distance >= reach) continue;
        nearest = fighter;
        reach = distance;
    }
    return nearest;
}

bool IsEnemyInWay(glm::vec3 start, glm::vec3 direction, float length, float width) {
    return std::ranges::any_of(FightingEnemies(), [&](auto* enemy) {
        const glm::vec3 there = Flat(enemy->Owner().Position() - start);
        const float along = glm::dot(there, direction);
        // `along` is a distance only if `direction` has length 1.
        return along > 0 && along < length && glm::distance(there, direction * along) < width / 2;
    });
}
