#pragma once

#include "abilities/modules/ExecuteAdditionAbility.h"
#include "core/events/GameEvent.h"
#include "engine/world/Template.h"

/// Raises the events with the run's owner as their source.
void RaiseAll(const std::vector<std::shared_ptr<GameEvent>>&, const AbilityExecution&);

/// The damage that an ability deals, and the abilities that it starts with it.
struct DamageSupport {
    DamageType damageType = DamageType::Default;
    float damageCoefficient = 1;
    std::vector<ExecuteAdditionAbility> executeAbilityOnDamage;
    std::vector<std::shared_ptr<GameEvent>> damageEvent;

    /// Returns whether the hit had an effect.
    bool DoDamage(const AbilityExecution&, IAbilityEnemy& target, glm::vec3 position, glm::vec3 vector,
                  float damageModificator = 1) const;
    /// The same, with the direction from the owner to `position`.
    bool DoDamage(const AbilityExecution&, IAbilityEnemy& target, glm::vec3 position) const;
    /// The same, at the target's position.
    bool DoDamage(const AbilityExecution&, IAbilityEnemy& target) const;

    FIELDS(DamageSupport, damageType, damageCoefficient, executeAbilityOnDamage, damageEvent)
};

/// In addition, effects at the place of a collision.
struct CollisionSupport : DamageSupport {
    std::shared_ptr<Template> collisionFx;
    std::vector<ExecuteAdditionAbility> executeAbilityOnCollision;
    std::vector<std::shared_ptr<GameEvent>> collisionEvent;

    /// `target` is nullptr when something other than a fighter was hit.
    void DoCollision(const AbilityExecution&, IAbilityEnemy* target, glm::vec3 position, glm::vec3 vector) const;

    FIELDS_WITH_BASE(CollisionSupport, DamageSupport, collisionFx, executeAbilityOnCollision, collisionEvent)
};

/// In addition, may push the target.
struct ImpactSupport : CollisionSupport {
    bool doImpact = false;
    float impactForce = 0;

    /// Pushes the target away from where the ability started.
    void DoImpact(const AbilityExecution&, IAbilityEnemy& target) const;

    FIELDS_WITH_BASE(ImpactSupport, CollisionSupport, doImpact, impactForce)
};
