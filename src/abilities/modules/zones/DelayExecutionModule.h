#pragma once

#include "abilities/modules/DamageSupport.h"
#include "engine/draw/ColourGradient.h"

/// An attack with a warning. First a circle on the ground fills, and the owner changes its colour. Then other abilities
/// are started there. This can't be cancelled.
struct DelayExecutionModule {
    float lifeTime = 1;
    float radius = 1;  ///< radius of the circle, and of the abilities
    /// Colours of the owner's body during the warning. Meanwhile, its death animation doesn't start.
    ColourGradient gradient;
    bool useCustomY = false;
    float useCustomYValue = 0;
    bool allowAnimationOnLock = false;
    std::vector<ExecuteAdditionAbility> abilities;
    std::vector<std::shared_ptr<GameEvent>> events;

    static Routine Run(AbilityExecution);

    FIELDS(DelayExecutionModule, lifeTime, radius, gradient, useCustomY, useCustomYValue, allowAnimationOnLock,
           abilities, events)
};
