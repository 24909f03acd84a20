#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"

// What an enemy does as it dies. An enemy that hasn't come into play yet does nothing, nor does one that dies silently.

/// Calls other enemies into the fight, around the place where this one dies.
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
