#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <optional>

#include "abilities/DamageValue.h"
#include "engine/world/Ref.h"

class IAbilityEnemy;

/// What the starter of an ability hands to its run: whom it is meant for, where it begins, how strong it is. Each
/// change gives a new context, and what is started with that one belongs to the same run.
class AbilityContext {
public:
    AbilityContext() : id(nextId++) {}

    int Id() const { return id; }
    /// Made from another one. The dead start nothing but what follows from their earlier abilities.
    bool IsChild() const { return isChild; }
    AbilityContext AsChild() const;
    /// What `other` says holds; the run stays this one's.
    AbilityContext Merge(const AbilityContext& other) const;

    AbilityContext WithTargetOverride(IAbilityEnemy* target) const;
    AbilityContext WithAttackSpawnOverride(glm::vec3 point) const;
    AbilityContext WithAttackSpawnOverride(std::function<glm::vec3()> point) const;  ///< asked each time
    AbilityContext WithRotationOverride(glm::quat) const;
    AbilityContext WithRotationOverride(std::function<glm::quat()>) const;
    AbilityContext WithFixedPosition(bool) const;              ///< what would follow its owner stays where it began
    AbilityContext WithAbilitySpawnPosition(glm::vec3) const;  ///< where it lay when it was picked up
    AbilityContext WithRadiusOverride(float) const;
    AbilityContext WithDamage(DamageValue) const;
    AbilityContext WithEnchantmentMultiplicator(float) const;
    AbilityContext WithEnchantmentPercentAddition(float) const;
    AbilityContext WithEnchantmentHealMultiplicator(float) const;
    AbilityContext WithEnchantmentDamageMultiplicator(float) const;
    AbilityContext WithEnchantmentAttackSpeedMultiplicator(float) const;

    /// Each gives `otherwise` when the context doesn't say. A target that was given and has gone is nullptr.
    IAbilityEnemy* GetTarget(IAbilityEnemy* otherwise) const;
    glm::vec3 GetAttackSpawn(glm::vec3 otherwise) const { return attackSpawn ? attackSpawn() : otherwise; }
    glm::quat GetRotation(glm::quat otherwise) const { return rotation ? rotation() : otherwise; }
    bool GetFixedPosition(bool otherwise) const { return fixedPosition.value_or(otherwise); }
    glm::vec3 GetAbilitySpawnPosition(glm::vec3 otherwise) const { return spawnPosition.value_or(otherwise); }
    float GetRadius(float otherwise) const { return radius.value_or(otherwise); }
    float GetEnchantmentMultiplicator(float otherwise) const { return enchantment.value_or(otherwise); }
    float GetEnchantmentPercentAddition(float otherwise) const { return enchantmentPercent.value_or(otherwise); }
    float GetEnchantmentHealMultiplicator(float otherwise) const { return enchantmentHeal.value_or(otherwise); }
    float GetEnchantmentDamageMultiplicator(float otherwise) const { return enchantmentDamage.value_or(otherwise); }
    float GetEnchantmentAttackSpeedMultiplicator(float otherwise) const {
        return enchantmentAttackSpeed.value_or(otherwise);
    }
    /// So much of the damage that it was handed, or else of that type.
    DamageValue GetDamage(DamageType, float coefficient) const;

private:
    template <class Field, class T>
    AbilityContext With(Field AbilityContext::*field, T value) const;

    static inline int nextId = 0;
    int id;
    bool isChild = false;

    std::optional<Ref<IAbilityEnemy>> target;
    std::function<glm::vec3()> attackSpawn;
    std::function<glm::quat()> rotation;
    std::optional<bool> fixedPosition;
    std::optional<glm::vec3> spawnPosition;
    std::optional<float> radius;
    std::optional<DamageValue> damage;
    std::optional<float> enchantment, enchantmentPercent, enchantmentHeal, enchantmentDamage, enchantmentAttackSpeed;
};
