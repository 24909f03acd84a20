#pragma once

#include "abilities/modules/DamageSupport.h"

/// Hurts one target again and again, wherever he is, while something streams between the two.
struct SimpleDamageModule : DamageSupport {
    float lifeTime = 1;
    std::shared_ptr<Template> fx;        ///< has a SourceTargetSupportedFX
    bool swapFxDirection = false;        ///< it streams to the owner
    std::shared_ptr<Template> damageFx;  ///< at the stream's end, with each hit
    float ratePerTarger = 1;             ///< hits a second; the first comes after one wait

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(SimpleDamageModule, DamageSupport, lifeTime, fx, swapFxDirection, damageFx, ratePerTarger)
};
