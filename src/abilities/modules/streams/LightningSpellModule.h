#pragma once

#include "abilities/modules/DamageSupport.h"

/// A beam from the owner to the target, which damages the first fighter that it meets. If the hero is the owner, he
/// can't shoot meanwhile, and ends the beam by walking.
struct LightningSpellModule : DamageSupport {
    /// Auto: for an enemy, the point at which it aims; for others, the target.
    enum class TargetPosition { Auto, LookOn, Target };

    bool useLifeTime = false;
    float lifeTime = 0;
    std::shared_ptr<Template> beamTemplate;  ///< must have a LightningSpellSupport
    TargetPosition targetPosition = TargetPosition::Auto;
    bool unlimDistance = false;     ///< false: the beam can't damage fighters more than 3 units beyond the target
    bool dontDamageTarget = false;  ///< true: the beam damages only fighters that stand in front of the target
    float ratePerTarger = 1;        ///< hits per second

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(LightningSpellModule, DamageSupport, useLifeTime, lifeTime, beamTemplate, targetPosition,
                     unlimDistance, dontDamageTarget, ratePerTarger)

private:
    glm::vec3 TargetPoint(const IAbilityEnemy& owner, const IAbilityEnemy& target) const;
    bool Strike(const AbilityExecution&, glm::vec3 from, glm::vec3 to) const;
    bool CheckHit(const AbilityExecution&, IAbilityEnemy& target, glm::vec3 hitPosition) const;
};
NAMES(LightningSpellModule::TargetPosition, Auto, LookOn, Target)
