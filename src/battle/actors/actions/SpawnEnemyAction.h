#pragma once

#include "battle/actors/actions/BaseAction.h"
#include "battle/actors/enemies/EnemyDesignerData.h"

/// Who is called into the fight, and how they come.
struct SpawnOrder {
    std::vector<std::shared_ptr<EnemyDesignerData>> enemies;  ///< each time one of them, by chance
    int enemyLevel = 1;                                       ///< below 1: the section's
    int enemyCount = 1;
    float radius = 20;
    std::shared_ptr<Template> prefFx;  ///< is seen for `fxDelay` seconds before one steps out of it
    float fxDelay = 0;
    bool checkPath = false;  ///< only where the owner could walk

    FIELDS(SpawnOrder, enemies, enemyLevel, enemyCount, radius, prefFx, fxDelay, checkPath)
};

/// Brings new enemies into the fight, anywhere around the target or else its owner. Those who find no place don't come.
class SpawnEnemyAction : public EnemyAction {
public:
    explicit SpawnEnemyAction(SpawnOrder order, TargetSource target = {}, std::function<void(Enemy&)> onSpawn = {})
        : order(std::move(order)), target(std::move(target)), onSpawn(std::move(onSpawn)) {}
    void Enter() override;
    void Execute() override {}

private:
    std::optional<glm::vec3> FindPlace() const;
    void Spawn(glm::vec3 place) const;

    SpawnOrder order;
    TargetSource target;
    std::function<void(Enemy&)> onSpawn;
};
