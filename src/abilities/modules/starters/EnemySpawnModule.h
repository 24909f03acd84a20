#pragma once

#include "abilities/AbilityExecution.h"
#include "abilities/modules/Emission.h"
#include "battle/actors/enemies/EnemyDesignerData.h"

/// Calls enemies that fight on the owner's side: one for each emission, or one when there are no emissions.
struct EnemySpawnModule {
    OwnerDieAction ownerDieAction = OwnerDieAction::Nothing;  ///< never affects those that have appeared already
    float lifeTime = 3;                                       ///< nobody appears after this time
    std::vector<Emission> emissions;
    bool repeatEmission = false;
    int repeatEmissionCount = 1;
    float repeatEmissionDelay = 0;
    std::shared_ptr<EnemyDesignerData> enemy;
    int enemyLevel = 0;  ///< below 1: the section's level

    static Routine Run(AbilityExecution);

    FIELDS(EnemySpawnModule, ownerDieAction, lifeTime, emissions, repeatEmission, repeatEmissionCount,
           repeatEmissionDelay, enemy, enemyLevel)

private:
    void DoEmission(const AbilityExecution&, const Emission&, const IAbilityEnemy* target) const;
};
