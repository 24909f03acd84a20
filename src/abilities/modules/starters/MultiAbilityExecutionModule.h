#pragma once

#include "abilities/modules/DamageSupport.h"

/// Starts several abilities, which then run independently. Their `percent` is ignored.
struct MultiAbilityExecutionModule {
    std::vector<ExecuteAdditionAbility> executeAbilities;
    std::vector<std::shared_ptr<GameEvent>> events;

    static Routine Run(AbilityExecution);
    void Modify(Ability& target) const;

    FIELDS(MultiAbilityExecutionModule, executeAbilities, events)
};
