#pragma once

#include "abilities/modules/DamageSupport.h"

/// A beam from the owner to the target, which damages the first fighter in its way. The hero can't shoot meanwhile;
/// walking ends the beam.
struct LightningSpellModule : DamageSupport {
    enum class TargetPosition { Auto, LookOn, Target };  ///< Auto: where an enemy aims, for others the target

    bool useLifeTime = false;
    float lifeTime = 0;
    std::shared_ptr<Template> beamTemplate;  ///< has a LightningSpellSupport
    TargetPosition targetPosition = TargetPosition::Auto;
    bool unlimDistance = false;     ///< without it, the beam reaches three units past its end
    bool dontDamageTarget = false;  ///< damages only fighters in the way
    float ratePerTarger = 1;        ///< hits a second

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(LightningSpellModule, DamageSupport, useLifeTime, lifeTime, beamTemplate, targetPosition,
                     unlimDistance, dontDamageTarget, ratePerTarger)

private:
    glm::vec3 TargetPoint(const IAbilityEnemy& owner, const IAbilityEnemy& target) const;
    bool Strike(const AbilityExecution&, glm::vec3 from, glm::vec3 to) const;
    bool CheckHit(const AbilityExecution&, IAbilityEnemy& target, glm::vec3 hitPosition) const;
};
NAMES(LightningSpellModule::TargetPosition, Auto, LookOn, Target)
