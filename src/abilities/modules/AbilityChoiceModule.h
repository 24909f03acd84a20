#pragma once

#include <memory>
#include <vector>

#include "engine/flow/Routine.h"
#include "settings/catalogue/Ability.h"

struct AbilityExecution;

/// One reel of the wheel.
struct DropAbilities {
    std::shared_ptr<Ability> finalItem;          ///< where it stops
    std::vector<std::shared_ptr<Ability>> pool;  ///< all that spins past; the last is `finalItem`
};

/// Lets the player choose among a few abilities. The run is over when the wheel opens.
struct AbilityChoiceModule {
    int choiceCount = 3;
    float radius = 0;
    std::vector<std::shared_ptr<Ability>> abilitiesPool;

    static Routine Run(AbilityExecution);

    FIELDS(AbilityChoiceModule, choiceCount, radius, abilitiesPool)
};
