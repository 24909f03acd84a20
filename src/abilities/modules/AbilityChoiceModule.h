#pragma once

#include <memory>
#include <vector>

#include "engine/flow/Routine.h"
#include "settings/catalogue/Ability.h"

struct AbilityExecution;

/// One reel of the ability wheel, which works like a slot machine.
struct DropAbilities {
    std::shared_ptr<Ability> finalItem;          ///< the ability at which the reel stops
    std::vector<std::shared_ptr<Ability>> pool;  ///< all abilities on the reel; the last one is `finalItem`
};

/// Opens the ability wheel, where the player chooses one of a few abilities.
struct AbilityChoiceModule {
    int choiceCount = 3;
    float radius = 0;
    std::vector<std::shared_ptr<Ability>> abilitiesPool;

    static Routine Run(AbilityExecution);

    FIELDS(AbilityChoiceModule, choiceCount, radius, abilitiesPool)
};
