#pragma once

#include "abilities/modules/ExecuteAdditionAbility.h"
#include "core/events/GameEvent.h"
#include "engine/world/Template.h"

/// In the name of the run's owner.
void RaiseAll(const std::vector<std::shared_ptr<GameEvent>>&, const AbilityExecution&);

/// What an ability does to those it damages.
struct DamageSupport {
    DamageType damageType = DamageType::Default;
    float damageCoefficient = 1;
    std::vector<ExecuteAdditionAbility> executeAbilityOnDamage;
    std::vector<std::shared_ptr<GameEvent>> damageEvent;

    /// Returns whether it hurt.
    bool DoDamage(const AbilityExecution&, IAbilityEnemy& target, glm::vec3 position, glm::vec3 vector,
                  float damageModificator = 1) const;
    /// Coming from the owner.
    bool DoDamage(const AbilityExecution&, IAbilityEnemy& target, glm::vec3 position) const;
    /// Where he stands.
    bool DoDamage(const AbilityExecution&, IAbilityEnemy& target) const;

    FIELDS(DamageSupport, damageType, damageCoefficient, executeAbilityOnDamage, damageEvent)
};

/// The same for what an ability strikes in the world: it is seen there.
struct CollisionSupport : DamageSupport {
    std::shared_ptr<Template> collisionFx;
    std::vector<ExecuteAdditionAbility> executeAbilityOnCollision;
    std::vector<std::shared_ptr<GameEvent>> collisionEvent;

    /// Without a target it met a thing, and no fighter.
    void DoCollision(const AbilityExecution&, IAbilityEnemy* target, glm::vec3 position, glm::vec3 vector) const;

    FIELDS_WITH_BASE(CollisionSupport, DamageSupport, collisionFx, executeAbilityOnCollision, collisionEvent)
};

/// The same for what may push.
struct ImpactSupport : CollisionSupport {
    bool doImpact = false;
    float impactForce = 0;

    /// Away from where the ability began.
    void DoImpact(const AbilityExecution&, IAbilityEnemy& target) const;

    FIELDS_WITH_BASE(ImpactSupport, CollisionSupport, doImpact, impactForce)
};
