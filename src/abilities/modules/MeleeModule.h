#pragma once

#include "abilities/modules/DamageSupport.h"
#include "engine/data/Forms.h"

/// Abilities that a melee run sets off by itself, so many seconds after it began.
struct ExecuteWithDelay {
    float delay = 0;
    std::vector<ExecuteAdditionAbility> list;
    FIELDS(ExecuteWithDelay, delay, list)
};

/// A sweep over an arc in front of the fighter, once or, with `multiDamage`, again and again while its effect is seen.
struct MeleeModule : ImpactSupport {
    std::shared_ptr<Template> spawnFx;  ///< goes along with the fighter; none: one sweep and over
    glm::vec3 spawnFxPositionFix{0};
    glm::vec3 spawnFxRotationFix{0};  ///< degrees
    float angle = 90;                 ///< of the arc, in degrees
    bool isRelativeRotation = false;  ///< the rotation it was handed is added to the fighter's
    float distance = 1;
    bool dontDamageTarget = false;  ///< hurts only those around whom the fighter aims at
    bool multiDamage = false;
    float ratePerTarget = 1;  ///< sweeps a second
    std::vector<ExecuteWithDelay> executeWithDelay;

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(MeleeModule, ImpactSupport, spawnFx, spawnFxPositionFix, spawnFxRotationFix, angle,
                     isRelativeRotation, distance, dontDamageTarget, multiDamage, ratePerTarget, executeWithDelay)

private:
    glm::vec3 Origin(const AbilityExecution&) const;
    glm::quat Facing(const AbilityExecution&) const;
    void ExecuteDue(const AbilityExecution&, float from, float to) const;
    bool Sweep(const AbilityExecution&) const;
};
