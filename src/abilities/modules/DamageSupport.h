#pragma once

#include "abilities/modules/ExecuteAdditionAbility.h"
#include "core/events/GameEvent.h"
#include "engine/world/Template.h"

/// Raises the events, with the ability's owner as their source.
void RaiseAll(const std::vector<std::shared_ptr<GameEvent>>&, const AbilityExecution&);

/// The damage that an ability does to a target, and the abilities that this starts.
struct DamageSupport {
    DamageType damageType = DamageType::Default;
    float damageCoefficient = 1;
    std::vector<ExecuteAdditionAbility> executeAbilityOnDamage;
    std::vector<std::shared_ptr<GameEvent>> damageEvent;

    /// Starts `executeAbilityOnDamage` even when the hit wasn't applied. With DamageType::None, does nothing.
    IDamageResult DoDamage(const AbilityExecution&, IAbilityEnemy& target, glm::vec3 position, glm::vec3 vector,
                           float damageModificator = 1) const;
    /// Hits the target in the direction from the owner to `position`.
    IDamageResult DoDamage(const AbilityExecution&, IAbilityEnemy& target, glm::vec3 position) const;
    /// Hits the target at its own position.
    IDamageResult DoDamage(const AbilityExecution&, IAbilityEnemy& target) const;

    FIELDS(DamageSupport, damageType, damageCoefficient, executeAbilityOnDamage, damageEvent)
};

/// Like DamageSupport, but also shows an effect and starts abilities where something is hit.
struct CollisionSupport : DamageSupport {
    std::shared_ptr<Template> collisionFx;
    std::vector<ExecuteAdditionAbility> executeAbilityOnCollision;
    std::vector<std::shared_ptr<GameEvent>> collisionEvent;

    /// `target` is nullptr when the ability has hit something that isn't a fighter.
    void DoCollision(const AbilityExecution&, IAbilityEnemy* target, glm::vec3 position, glm::vec3 vector) const;

    FIELDS_WITH_BASE(CollisionSupport, DamageSupport, collisionFx, executeAbilityOnCollision, collisionEvent)
};

/// Like CollisionSupport, but can also push the target.
struct ImpactSupport : CollisionSupport {
    bool doImpact = false;
    float impactForce = 0;

    /// Pushes the target, away from the position where the ability started.
    void DoImpact(const AbilityExecution&, IAbilityEnemy& target) const;

    FIELDS_WITH_BASE(ImpactSupport, CollisionSupport, doImpact, impactForce)
};
