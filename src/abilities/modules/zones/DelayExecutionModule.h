#pragma once

#include "abilities/modules/DamageSupport.h"
#include "engine/draw/ColourGradient.h"

/// An attack with a warning: a circle fills and the owner changes colour, then other abilities start there. It can't be
/// cancelled.
struct DelayExecutionModule {
    float lifeTime = 1;
    float radius = 1;         ///< also that of the abilities
    ColourGradient gradient;  ///< colours over the owner's body, which plays no death animation meanwhile
    bool useCustomY = false;
    float useCustomYValue = 0;
    bool allowAnimationOnLock = false;
    std::vector<ExecuteAdditionAbility> abilities;
    std::vector<std::shared_ptr<GameEvent>> events;

    static Routine Run(AbilityExecution);

    FIELDS(DelayExecutionModule, lifeTime, radius, gradient, useCustomY, useCustomYValue, allowAnimationOnLock,
           abilities, events)
};
