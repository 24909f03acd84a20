#pragma once

#include "abilities/modules/DamageSupport.h"

/// Objects that circle the owner and damage what they touch. The first such ability on a fighter creates the ring;
/// later ones join it, and end with the first.
struct AuraCombinationModule : CollisionSupport {
    std::shared_ptr<Template> model;  ///< template of one object

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(AuraCombinationModule, CollisionSupport, model)
};
