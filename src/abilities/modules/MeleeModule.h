#pragma once

#include "abilities/modules/DamageSupport.h"
#include "engine/data/Forms.h"

/// Abilities that a melee run starts `delay` seconds after its own start.
struct ExecuteWithDelay {
    float delay = 0;
    std::vector<ExecuteAdditionAbility> list;
    FIELDS(ExecuteWithDelay, delay, list)
};

/// Hits all in an arc in front of the fighter: once or, with `multiDamage`, repeatedly while its effect is shown.
struct MeleeModule : ImpactSupport {
    std::shared_ptr<Template> spawnFx;  ///< follows the fighter; without it there is only one hit
    glm::vec3 spawnFxPositionFix{0};
    glm::vec3 spawnFxRotationFix{0};  ///< degrees
    float angle = 90;                 ///< of the arc, in degrees
    bool isRelativeRotation = false;  ///< adds the context's rotation to the fighter's
    float distance = 1;
    bool dontDamageTarget = false;  ///< damages only others than the fighter's target
    bool multiDamage = false;
    float ratePerTarget = 1;  ///< hits a second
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
