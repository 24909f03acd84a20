#pragma once

#include "abilities/modules/DamageSupport.h"

/// A beam from its owner to his target, which hurts the first one in its way. The hero doesn't shoot meanwhile, and
/// ends it by walking off.
struct LightningSpellModule : DamageSupport {
    enum class TargetPosition { Auto, LookOn, Target };  ///< Auto: where an enemy aims, and else at the target

    bool useLifeTime = false;
    float lifeTime = 0;
    std::shared_ptr<Template> beamTemplate;  ///< has a LightningSpellSupport
    TargetPosition targetPosition = TargetPosition::Auto;
    bool unlimDistance = false;     ///< else it hurts up to three units beyond its end
    bool dontDamageTarget = false;  ///< only those who come between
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
