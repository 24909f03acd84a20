/*
 * Carries what an ability needs to know while it is used, as a value that is copied instead of
 * changed. The With methods return a new context with one entry replaced, `Merge` combines two,
 * and the getters fall back on the caller's values when an entry isn't set. `Done` reports the end
 * to the callback and to the environment.
 */
#include "abilities/AbilityContext.h"

#include "abilities/IAbilityEnemy.h"
#include "abilities/IAbilityEnvironment.h"

void AbilityContext::Done(IAbilityEnvironment& env) const {
    // The context's own callback runs before the environment learns of the end.
    if (OnDone) OnDone();
    env.RegisterComplete(*this);
}

AbilityContext AbilityContext::WithAbility(std::shared_ptr<const Ability> next) const {
    // `OnDone` isn't passed on, so finishing the new context doesn't call the callback of this one
    // a second time. `Merge` builds on this and drops it as well.
    AbilityContext context{std::move(next), data, id};
    context.isOfShot = isOfShot;
    return context;
}

AbilityContext AbilityContext::Merge(const AbilityContext& other) const {
    using D = ContextData;
    AbilityContext next = WithAbility(ability);
    next.isOfShot |= other.isOfShot;
    // Entries set in `other` win, and the rest keep the value from here: a radius of 2 merged with
    // 3 gives 3, merged with an unset one 2. An entry missing from the list below is never taken
    // from `other`.
    auto take = [&](auto... key) { ((next.data.*key = other.data.*key ? other.data.*key : data.*key), ...); };
    take(&D::Target, &D::AttackSpawn, &D::Rotation, &D::FixedPosition, &D::AbilitySpawnPosition, &D::Radius, &D::Damage,
         &D::EnchantmentMultiplicator, &D::EnchantmentPercentAddition, &D::EnchantmentHealMultiplicator,
         &D::EnchantmentDamageMultiplicator, &D::EnchantmentAttackSpeedMultiplicator, &D::CustomCommand);
    return next;
}

AbilityContext AbilityContext::WithTargetOverride(IAbilityEnemy* next) const {
    return WithNewData(&ContextData::Target, Ref<IAbilityEnemy>(next));
}
AbilityContext AbilityContext::WithAttackSpawnOverride(glm::vec3 point) const {
    // Wraps the fixed point in a function, so readers of the entry needn't distinguish fixed from
    // moving points.
    return WithAttackSpawnOverride([point] { return point; });
}
AbilityContext AbilityContext::WithAttackSpawnOverride(std::function<glm::vec3()> point) const {
    return WithNewData(&ContextData::AttackSpawn, std::move(point));
}
AbilityContext AbilityContext::WithRotationOverride(glm::quat next) const {
    return WithRotationOverride([next] { return next; });
}
AbilityContext AbilityContext::WithRotationOverride(std::function<glm::quat()> next) const {
    return WithNewData(&ContextData::Rotation, std::move(next));
}
AbilityContext AbilityContext::WithFixedPosition(bool next) const {
    return WithNewData(&ContextData::FixedPosition, next);
}
AbilityContext AbilityContext::WithAbilitySpawnPosition(glm::vec3 next) const {
    return WithNewData(&ContextData::AbilitySpawnPosition, next);
}
AbilityContext AbilityContext::WithRadiusOverride(float next) const {
    return WithNewData(&ContextData::Radius, next);
}
AbilityContext AbilityContext::WithDamage(DamageValue next) const {
    return WithNewData(&ContextData::Damage, next);
}
AbilityContext AbilityContext::WithEnchantmentMultiplicator(float next) const {
    return WithNewData(&ContextData::EnchantmentMultiplicator, next);
}
AbilityContext AbilityContext::WithEnchantmentPercentAddition(float next) const {
    return WithNewData(&ContextData::EnchantmentPercentAddition, next);
}
AbilityContext AbilityContext::WithEnchantmentHealMultiplicator(float next) const {
    return WithNewData(&ContextData::EnchantmentHealMultiplicator, next);
}
AbilityContext AbilityContext::WithEnchantmentDamageMultiplicator(float next) const {
    return WithNewData(&ContextData::EnchantmentDamageMultiplicator, next);
}
AbilityContext AbilityContext::WithEnchantmentAttackSpeedMultiplicator(float next) const {
    return WithNewData(&ContextData::EnchantmentAttackSpeedMultiplicator, next);
}

IAbilityEnemy* AbilityContext::GetTarget(IAbilityEnemy* otherwise) const {
    // `otherwise` serves only if no target was set. A target that was set but yields null is
    // returned as null.
    return data.Target ? data.Target->Get() : otherwise;
}
DamageValue AbilityContext::GetDamage(DamageType type, float coefficient) const {
    // With damage set, the coefficient scales it and `type` is ignored: 10 times 1.5 is 15.
    // Without it, the coefficient itself is the amount, here 1.5 of the given type.
    return data.Damage ? *data.Damage * coefficient : DamageValue(coefficient, type);
}
