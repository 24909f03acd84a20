#pragma once

#include "abilities/modules/DamageSupport.h"
#include "engine/draw/ColourGradient.h"

/// A warning: a circle fills, the owner glows, and then other abilities go off there. Once begun, no cancel stops it.
struct DelayExecutionModule {
    float lifeTime = 1;
    float radius = 1;         ///< also of what goes off
    ColourGradient gradient;  ///< over the owner's body, which doesn't fall meanwhile
    bool useCustomY = false;
    float useCustomYValue = 0;
    bool allowAnimationOnLock = false;
    std::vector<ExecuteAdditionAbility> abilities;
    std::vector<std::shared_ptr<GameEvent>> events;

    static Routine Run(AbilityExecution);

    FIELDS(DelayExecutionModule, lifeTime, radius, gradient, useCustomY, useCustomYValue, allowAnimationOnLock,
           abilities, events)
};
