#pragma once

#include "abilities/modules/DamageSupport.h"

/// Objects that circle around the owner and damage everything they touch. The first ability of this type on a fighter
/// creates the ring. Further ones add their objects to it, and end when the first one ends.
struct AuraCombinationModule : CollisionSupport {
    std::shared_ptr<Template> model;  ///< the template of each circling object

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(AuraCombinationModule, CollisionSupport, model)
};
