#pragma once

#include "abilities/AbilityExecution.h"
#include "engine/data/Type.h"

enum class AbilityCustomCommandType { none, luckySpin };
NAMES(AbilityCustomCommandType, none, luckySpin)

/// Asks for something that is no matter of the fight.
struct AbilityCustomCommandModule {
    AbilityCustomCommandType customCommand = AbilityCustomCommandType::none;
    bool immediatelyExecute = false;  ///< right where the ability lay, if it lay anywhere

    static Routine Run(AbilityExecution);
    /// Where a lucky spin is to be dropped. Whoever has lucky spins to give listens.
    static Signal<glm::vec3>& LuckySpinWanted();

    FIELDS(AbilityCustomCommandModule, customCommand, immediatelyExecute)
};
