#include "abilities/AbilityContext.h"

#include "abilities/IAbilityEnemy.h"

AbilityContext AbilityContext::AsChild() const {
    AbilityContext next = *this;
    next.isChild = true;
    return next;
}

AbilityContext AbilityContext::Merge(const AbilityContext& other) const {
    using C = AbilityContext;
    AbilityContext next = AsChild();
    auto take = [&](auto... field) { ((next.*field = other.*field ? other.*field : this->*field), ...); };
    take(&C::target, &C::attackSpawn, &C::rotation, &C::fixedPosition, &C::spawnPosition, &C::radius, &C::damage,
         &C::enchantment, &C::enchantmentPercent, &C::enchantmentHeal, &C::enchantmentDamage,
         &C::enchantmentAttackSpeed);
    return next;
}

template <class Field, class T>
AbilityContext AbilityContext::With(Field AbilityContext::*field, T value) const {
    AbilityContext next = AsChild();
    next.*field = std::move(value);
    return next;
}

AbilityContext AbilityContext::WithTargetOverride(IAbilityEnemy* next) const {
    return With(&AbilityContext::target, Ref<IAbilityEnemy>(next));
}
AbilityContext AbilityContext::WithAttackSpawnOverride(glm::vec3 point) const {
    return WithAttackSpawnOverride([point] { return point; });
}
AbilityContext AbilityContext::WithAttackSpawnOverride(std::function<glm::vec3()> point) const {
    return With(&AbilityContext::attackSpawn, std::move(point));
}
AbilityContext AbilityContext::WithRotationOverride(glm::quat next) const {
    return WithRotationOverride([next] { return next; });
}
AbilityContext AbilityContext::WithRotationOverride(std::function<glm::quat()> next) const {
    return With(&AbilityContext::rotation, std::move(next));
}
AbilityContext AbilityContext::WithFixedPosition(bool next) const {
    return With(&AbilityContext::fixedPosition, next);
}
AbilityContext AbilityContext::WithAbilitySpawnPosition(glm::vec3 next) const {
    return With(&AbilityContext::spawnPosition, next);
}
AbilityContext AbilityContext::WithRadiusOverride(float next) const {
    return With(&AbilityContext::radius, next);
}
AbilityContext AbilityContext::WithDamage(DamageValue next) const {
    return With(&AbilityContext::damage, next);
}
AbilityContext AbilityContext::WithEnchantmentMultiplicator(float next) const {
    return With(&AbilityContext::enchantment, next);
}
AbilityContext AbilityContext::WithEnchantmentPercentAddition(float next) const {
    return With(&AbilityContext::enchantmentPercent, next);
}
AbilityContext AbilityContext::WithEnchantmentHealMultiplicator(float next) const {
    return With(&AbilityContext::enchantmentHeal, next);
}
AbilityContext AbilityContext::WithEnchantmentDamageMultiplicator(float next) const {
    return With(&AbilityContext::enchantmentDamage, next);
}
AbilityContext AbilityContext::WithEnchantmentAttackSpeedMultiplicator(float next) const {
    return With(&AbilityContext::enchantmentAttackSpeed, next);
}

IAbilityEnemy* AbilityContext::GetTarget(IAbilityEnemy* otherwise) const {
    return target ? target->Get() : otherwise;
}
DamageValue AbilityContext::GetDamage(DamageType type, float coefficient) const {
    return damage ? *damage * coefficient : DamageValue(coefficient, type);
}
