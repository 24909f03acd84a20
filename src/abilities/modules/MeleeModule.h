#pragma once

#include "abilities/modules/DamageSupport.h"
#include "engine/data/Forms.h"

/// Abilities that start `delay` seconds after the melee attack.
struct ExecuteWithDelay {
    float delay = 0;
    std::vector<ExecuteAdditionAbility> list;
    FIELDS(ExecuteWithDelay, delay, list)
};

/// Hits all opponents in an arc in front of the fighter, once or, with `multiDamage`, as long as `spawnFx` is shown.
struct MeleeModule : ImpactSupport {
    std::shared_ptr<Template> spawnFx;  ///< effect that follows the fighter; without it, the fighter hits only once
    glm::vec3 spawnFxPositionFix{0};
    glm::vec3 spawnFxRotationFix{0};  ///< in degrees
    float angle = 90;                 ///< angle of the arc, in degrees
    bool isRelativeRotation = false;  ///< true: the rotation of the context is added to the fighter's own
    float distance = 1;
    bool dontDamageTarget = false;  ///< true: the fighter's target isn't damaged, but others are
    bool multiDamage = false;
    float ratePerTarget = 1;  ///< hits per second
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
