#pragma once

#include "battle/actors/actions/BaseAction.h"
#include "battle/actors/enemies/EnemyDesignerData.h"

/// Which enemies join the fight, and how they appear.
struct SpawnOrder {
    /// The kinds from which each new enemy is chosen at random.
    std::vector<std::shared_ptr<EnemyDesignerData>> enemies;
    int enemyLevel = 1;  ///< below 1: the enemy level of the current section
    int enemyCount = 1;
    float radius = 20;
    std::shared_ptr<Template> prefFx;  ///< shown for `fxDelay` seconds before an enemy appears
    float fxDelay = 0;
    bool checkPath = false;  ///< true: new enemies appear only where the summoning enemy could walk to

    FIELDS(SpawnOrder, enemies, enemyLevel, enemyCount, radius, prefFx, fxDelay, checkPath)
};

/// Adds new enemies to the fight, at random places around the target or, without a target, around the enemy that
/// summons them. An enemy for which no place is found is left out.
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
