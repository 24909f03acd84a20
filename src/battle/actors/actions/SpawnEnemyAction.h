#pragma once

#include "battle/actors/actions/BaseAction.h"
#include "battle/actors/enemies/EnemyDesignerData.h"

/// Which enemies are called into the fight, and how they appear.
struct SpawnOrder {
    std::vector<std::shared_ptr<EnemyDesignerData>> enemies;  ///< each new enemy is one of these, by chance
    int enemyLevel = 1;                                       ///< below 1: that of the section
    int enemyCount = 1;
    float radius = 20;
    std::shared_ptr<Template> prefFx;  ///< shown for `fxDelay` seconds before an enemy appears
    float fxDelay = 0;
    bool checkPath = false;  ///< only places that the owner could walk to

    FIELDS(SpawnOrder, enemies, enemyLevel, enemyCount, radius, prefFx, fxDelay, checkPath)
};

/// Brings new enemies into the fight, at random places around the target or, without one, around the owner. Enemies for
/// which no place is found are left out.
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
