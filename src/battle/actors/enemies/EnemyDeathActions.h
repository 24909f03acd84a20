#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"

// What an enemy does when it dies. Enemies with `overrideSilence` do nothing, nor do those that were never active.

/// Summons other enemies around the place where this one dies.
class EnemyDieSpawn : public Component {
public:
    using DieSpawnConfig = EnemyDesignerData::DieSpawnConfig;
    using SpawnInfo = EnemyDesignerData::SpawnInfo;

    DieSpawnConfig config;
    void OnStart() override;

    FIELDS(EnemyDieSpawn, config)

private:
    void SpawnAround(const Enemy&);
};

class EnemyExecuteAbilityBeforeDie : public Component {
public:
    std::shared_ptr<Ability> nextGenAbility;
    void OnStart() override;

    FIELDS(EnemyExecuteAbilityBeforeDie, nextGenAbility)
};
