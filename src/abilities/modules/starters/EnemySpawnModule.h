#pragma once

#include "abilities/AbilityExecution.h"
#include "abilities/modules/Emission.h"
#include "battle/actors/enemies/EnemyDesignerData.h"

/// Summons creatures that fight on the owner's side: one for each emission, or a single one if there are no emissions.
struct EnemySpawnModule {
    /// Unless this is `Nothing`, no more creatures appear after the owner's death. Those that are there stay.
    OwnerDieAction ownerDieAction = OwnerDieAction::Nothing;
    float lifeTime = 3;  ///< in seconds; after this time, no more creatures appear
    std::vector<Emission> emissions;
    bool repeatEmission = false;
    int repeatEmissionCount = 1;
    float repeatEmissionDelay = 0;
    std::shared_ptr<EnemyDesignerData> enemy;
    int enemyLevel = 0;  ///< below 1: the enemy level of the section

    static Routine Run(AbilityExecution);

    FIELDS(EnemySpawnModule, ownerDieAction, lifeTime, emissions, repeatEmission, repeatEmissionCount,
           repeatEmissionDelay, enemy, enemyLevel)

private:
    void DoEmission(const AbilityExecution&, const Emission&, const IAbilityEnemy* target) const;
};
