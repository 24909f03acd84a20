#pragma once

#include "abilities/AbilityExecution.h"
#include "abilities/modules/Emission.h"
#include "battle/actors/enemies/EnemyDesignerData.h"

/// Calls creatures who fight on its owner's side: one for each emission, or just one when it has none.
struct EnemySpawnModule {
    OwnerDieAction ownerDieAction = OwnerDieAction::Nothing;  ///< those who have come stay in any case
    float lifeTime = 3;                                       ///< who hasn't come by then never does
    std::vector<Emission> emissions;
    bool repeatEmission = false;
    int repeatEmissionCount = 1;
    float repeatEmissionDelay = 0;
    std::shared_ptr<EnemyDesignerData> enemy;
    int enemyLevel = 0;  ///< below 1: the section's

    static Routine Run(AbilityExecution);

    FIELDS(EnemySpawnModule, ownerDieAction, lifeTime, emissions, repeatEmission, repeatEmissionCount,
           repeatEmissionDelay, enemy, enemyLevel)

private:
    void DoEmission(const AbilityExecution&, const Emission&, const IAbilityEnemy* target) const;
};
