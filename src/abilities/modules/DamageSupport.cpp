/*
 * Applies what a hit does: damage, follow-up abilities, events and a push. The shorter forms of
 * DoDamage() fill in the position and direction and end in the longest one.
 */
#include "abilities/modules/DamageSupport.h"

#include "abilities/AbilityNextGen.h"
#include "abilities/effects/FireEffectOnce.h"
#include "abilities/effects/LookOfFriends.h"
#include "engine/world/Object.h"

void RaiseAll(const std::vector<std::shared_ptr<GameEvent>>& events, const AbilityExecution& run) {
    for (auto& event : events)
        if (event && run.Owner) event->Raise(run.Owner->Self());
}

// With no damage type or no owner, the follow-ups are skipped too. Otherwise they run whatever
// result TakeDamage() gives, and they get the damage that was dealt out, not that result.
IDamageResult DamageSupport::DoDamage(const AbilityExecution& run, IAbilityEnemy& target, glm::vec3 position,
                                      glm::vec3 vector, float damageModificator) const {
    if (damageType == DamageType::None || !run.Owner) return DamageResultNone;
    DamageValue damage = run.Context.GetDamage(damageType, damageCoefficient * damageModificator);
    auto result = target.TakeDamage(*run.Ability, *run.Owner, damage);
    ExecuteByChance(executeAbilityOnDamage, run, &target, position, vector, damage);
    RaiseAll(damageEvent, run);
    return result;
}

IDamageResult DamageSupport::DoDamage(const AbilityExecution& run, IAbilityEnemy& target, glm::vec3 position) const {
    // The owner's position is needed below, so this check can't be left to the longer form.
    if (!run.Owner) return DamageResultNone;
    return DoDamage(run, target, position, position - run.Owner->Position());
}

IDamageResult DamageSupport::DoDamage(const AbilityExecution& run, IAbilityEnemy& target) const {
    return DoDamage(run, target, target.Position());
}

// Deals no damage itself. The target is a pointer and is only passed on here.
void CollisionSupport::DoCollision(const AbilityExecution& run, IAbilityEnemy* target, glm::vec3 position,
                                   glm::vec3 vector) const {
    FireEffectOnce(*run.Env, LookFor(run, collisionFx), position);
    ExecuteByChance(executeAbilityOnCollision, run, target, position, vector);
    RaiseAll(collisionEvent, run);
}

void ImpactSupport::DoImpact(const AbilityExecution& run, IAbilityEnemy& target) const {
    if (!doImpact || !run.Owner) return;
    // Pushes the target away from where the attack started. The direction is normalized, so
    // distance doesn't change the strength: an impactForce of 3 gives 30.
    target.Impact(Normalized(target.Position() - run.AttackSpawn()) * (impactForce * 10));
}
