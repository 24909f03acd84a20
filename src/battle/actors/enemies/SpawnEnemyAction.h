#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "engine/flow/Routine.h"

/// Brings new enemies into the fight, anywhere around a place.
struct SpawnEnemyAction {
    std::vector<std::shared_ptr<EnemyDesignerData>> enemies;  ///< each time one of them, by chance
    int enemyLevel = 1;                                       ///< below 1: the section's
    int enemyCount = 1;
    float radius = 20;
    std::shared_ptr<Template> prefFx;  ///< is seen for `fxDelay` seconds before one steps out of it
    float fxDelay = 0;
    bool checkPath = false;  ///< only where the owner could walk
    std::function<void(Enemy&)> onSpawn;

    /// Those who found no place don't come.
    void Enter(Enemy& owner, glm::vec3 centre) const;

    FIELDS(SpawnEnemyAction, enemies, enemyLevel, enemyCount, radius, prefFx, fxDelay, checkPath)

private:
    std::optional<glm::vec3> FindPlace(const Enemy& owner, glm::vec3 centre) const;
    void Spawn(glm::vec3 place) const;
};
