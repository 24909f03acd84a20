#pragma once

#include "abilities/modules/DamageSupport.h"

/// Several abilities as one. All of them start, whatever their chance, and go on by themselves.
struct MultiAbilityExecutionModule {
    std::vector<ExecuteAdditionAbility> executeAbilities;
    std::vector<std::shared_ptr<GameEvent>> events;

    static Routine Run(AbilityExecution);
    void Modify(Ability& target) const;

    FIELDS(MultiAbilityExecutionModule, executeAbilities, events)
};
