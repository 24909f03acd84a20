#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"

// What an enemy does as it dies. Only one that has come into play does it, and a silent death does nothing.

/// Others come out of it.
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
