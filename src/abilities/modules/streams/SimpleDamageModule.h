#pragma once

#include "abilities/modules/DamageSupport.h"

/// Damages one target again and again, at any distance. Meanwhile, an effect flows from the owner to the target.
struct SimpleDamageModule : DamageSupport {
    float lifeTime = 1;
    std::shared_ptr<Template> fx;        ///< must have a SourceTargetSupportedFX
    bool swapFxDirection = false;        ///< true: the effect flows from the target to the owner
    std::shared_ptr<Template> damageFx;  ///< shown at each hit, at the point to which `fx` flows
    float ratePerTarger = 1;             ///< hits per second; the first one comes after one interval

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(SimpleDamageModule, DamageSupport, lifeTime, fx, swapFxDirection, damageFx, ratePerTarger)
};
