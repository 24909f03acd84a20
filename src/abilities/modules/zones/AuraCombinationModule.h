#pragma once

#include "abilities/modules/DamageSupport.h"

/// Things that circle their owner and hit what they touch. The first run on a fighter holds the ring; later ones join
/// it, and last as long as that does.
struct AuraCombinationModule : CollisionSupport {
    std::shared_ptr<Template> model;  ///< one of them

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(AuraCombinationModule, CollisionSupport, model)
};
