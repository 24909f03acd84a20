#pragma once

#include <memory>
#include <vector>

#include "engine/flow/Routine.h"
#include "settings/catalogue/Ability.h"

struct AbilityExecution;

/// One reel of the ability wheel.
struct DropAbilities {
    std::shared_ptr<Ability> finalItem;          ///< the ability at which it stops
    std::vector<std::shared_ptr<Ability>> pool;  ///< all abilities on the reel; the last is `finalItem`
};

/// Opens the ability wheel, on which the player chooses one of a few abilities. The run ends when the wheel is open.
struct AbilityChoiceModule {
    int choiceCount = 3;
    float radius = 0;
    std::vector<std::shared_ptr<Ability>> abilitiesPool;

    static Routine Run(AbilityExecution);

    FIELDS(AbilityChoiceModule, choiceCount, radius, abilitiesPool)
};
