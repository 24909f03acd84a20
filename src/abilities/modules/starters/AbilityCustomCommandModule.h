#pragma once

#include "abilities/AbilityExecution.h"
#include "engine/data/Type.h"

enum class AbilityCustomCommandType { none, luckySpin };
NAMES(AbilityCustomCommandType, none, luckySpin)

/// Starts something that isn't a part of the fight, such as a lucky spin.
struct AbilityCustomCommandModule {
    AbilityCustomCommandType customCommand = AbilityCustomCommandType::none;
    /// True: the command runs as soon as its drop is enabled, without being picked up, and at that place.
    bool immediatelyExecute = false;

    static Routine Run(AbilityExecution);
    /// Raised when a lucky spin should appear, with its position.
    static Signal<glm::vec3>& LuckySpinWanted();

    FIELDS(AbilityCustomCommandModule, customCommand, immediatelyExecute)
};
