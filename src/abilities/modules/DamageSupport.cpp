#include "abilities/modules/DamageSupport.h"

#include "abilities/AbilityNextGen.h"
#include "abilities/effects/FireEffectOnce.h"
#include "engine/world/Object.h"

static void Raise(const std::vector<std::shared_ptr<GameEvent>>& events, const AbilityExecution& run) {
    for (auto& event : events)
        if (run.Owner) event->Raise(run.Owner->Self());
}

bool DamageSupport::DoDamage(const AbilityExecution& run, IAbilityEnemy& target, glm::vec3 position,
                             glm::vec3 vector) const {
    if (damageType == DamageType::None || !run.Owner) return false;
    DamageValue damage = run.Context.GetDamage(damageType, damageCoefficient);
    bool hurt = target.TakeDamage(*run.Ability, *run.Owner, damage);
    ExecuteByChance(executeAbilityOnDamage, run, &target, position, vector, damage);
    Raise(damageEvent, run);
    return hurt;
}

void CollisionSupport::DoCollision(const AbilityExecution& run, IAbilityEnemy& target, glm::vec3 position,
                                   glm::vec3 vector) const {
    FireEffectOnce(*run.Env, collisionFx, position);
    ExecuteByChance(executeAbilityOnCollision, run, &target, position, vector);
    Raise(collisionEvent, run);
}

void CollisionSupport::DoImpact(const AbilityExecution& run, IAbilityEnemy& target) const {
    if (!doImpact || !run.Owner) return;
    glm::vec3 from = run.Context.GetAttackSpawn(run.Owner->AbilitySpawn());
    target.Impact(Normalized(target.Position() - from) * (impactForce * 10));
}
