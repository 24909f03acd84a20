#pragma once

#include "abilities/modules/ExecuteAdditionAbility.h"
#include "core/events/GameEvent.h"
#include "engine/world/Template.h"

/// What an ability does to those it damages.
struct DamageSupport {
    DamageType damageType = DamageType::Default;
    float damageCoefficient = 1;
    std::vector<ExecuteAdditionAbility> executeAbilityOnDamage;
    std::vector<std::shared_ptr<GameEvent>> damageEvent;

    /// Returns whether it hurt.
    bool DoDamage(const AbilityExecution&, IAbilityEnemy& target, glm::vec3 position, glm::vec3 vector) const;

    FIELDS(DamageSupport, damageType, damageCoefficient, executeAbilityOnDamage, damageEvent)
};

/// The same for what an ability strikes in the world: it is seen there, and may push.
struct CollisionSupport : DamageSupport {
    std::shared_ptr<Template> collisionFx;
    std::vector<ExecuteAdditionAbility> executeAbilityOnCollision;
    std::vector<std::shared_ptr<GameEvent>> collisionEvent;
    bool doImpact = false;
    float impactForce = 0;

    void DoCollision(const AbilityExecution&, IAbilityEnemy& target, glm::vec3 position, glm::vec3 vector) const;
    /// Away from where the ability began.
    void DoImpact(const AbilityExecution&, IAbilityEnemy& target) const;

    FIELDS_WITH_BASE(CollisionSupport, DamageSupport, collisionFx, executeAbilityOnCollision, collisionEvent, doImpact,
                     impactForce)
};
