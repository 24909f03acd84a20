#pragma once

#include "abilities/AbilityExecution.h"
#include "engine/data/Type.h"

enum class AbilityCustomCommandType { none, luckySpin };
NAMES(AbilityCustomCommandType, none, luckySpin)

/// Starts something outside the fight, such as a lucky spin.
struct AbilityCustomCommandModule {
    AbilityCustomCommandType customCommand = AbilityCustomCommandType::none;
    bool immediatelyExecute = false;  ///< at the place where the ability was picked up, if there is one

    static Routine Run(AbilityExecution);
    /// Raised with the place for a lucky spin to drop.
    static Signal<glm::vec3>& LuckySpinWanted();

    FIELDS(AbilityCustomCommandModule, customCommand, immediatelyExecute)
};
