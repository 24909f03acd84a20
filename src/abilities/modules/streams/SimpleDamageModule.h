#pragma once

#include "abilities/modules/DamageSupport.h"

/// Damages one target repeatedly, at any distance, while an effect streams between owner and target.
struct SimpleDamageModule : DamageSupport {
    float lifeTime = 1;
    std::shared_ptr<Template> fx;        ///< has a SourceTargetSupportedFX
    bool swapFxDirection = false;        ///< the stream flows to the owner
    std::shared_ptr<Template> damageFx;  ///< shown at the stream's end with each hit
    float ratePerTarger = 1;             ///< hits a second, the first after one interval

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(SimpleDamageModule, DamageSupport, lifeTime, fx, swapFxDirection, damageFx, ratePerTarger)
};
