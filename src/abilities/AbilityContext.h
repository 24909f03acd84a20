#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <optional>

#include "abilities/DamageValue.h"
#include "engine/world/Ref.h"

class Ability;
class IAbilityEnemy;
class IAbilityEnvironment;
enum class AbilityCustomCommandType;

/// The values that a context can hold. A key is one of these fields: `&ContextData::Radius`.
struct ContextData {
    std::optional<Ref<IAbilityEnemy>> Target;
    std::optional<std::function<glm::vec3()>> AttackSpawn;
    std::optional<std::function<glm::quat()>> Rotation;
    std::optional<bool> FixedPosition;
    std::optional<glm::vec3> AbilitySpawnPosition;
    std::optional<float> Radius;
    std::optional<DamageValue> Damage;
    std::optional<float> EnchantmentMultiplicator, EnchantmentPercentAddition, EnchantmentHealMultiplicator,
        EnchantmentDamageMultiplicator, EnchantmentAttackSpeedMultiplicator;
    std::optional<AbilityCustomCommandType> CustomCommand;
};

/// What the starter of an ability hands to its run: whom it is meant for, where it begins, how strong it is. Each
/// change gives a new context, and what is started with that one belongs to the same run.
class AbilityContext {
public:
    AbilityContext() : id(IdGen++) {}
    explicit AbilityContext(std::shared_ptr<const Ability> ability) : ability(std::move(ability)), id(IdGen++) {}

    std::shared_ptr<const Ability> ability;  ///< whose run it belongs to; maybe of none yet
    std::function<void()> OnDone;            ///< never handed on
    bool isOfShot = false;                   ///< the run is a shot's, or was set off by one
    /// The run is over.
    void Done(IAbilityEnvironment&) const;

    int Id() const { return id; }
    /// Made from another one. The dead start nothing but what follows from their earlier abilities.
    bool IsChild() const { return isChild; }
    AbilityContext WithAbility(std::shared_ptr<const Ability>) const;
    template <class T>
    AbilityContext WithNewData(std::optional<T> ContextData::*key, std::type_identity_t<T> value) const {
        AbilityContext next = WithAbility(ability);
        next.data.*key = std::move(value);
        return next;
    }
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
    template <class T>
    T GetData(std::optional<T> ContextData::*key, std::type_identity_t<T> otherwise) const {
        return (data.*key).value_or(otherwise);
    }
    IAbilityEnemy* GetTarget(IAbilityEnemy* otherwise) const;
    glm::vec3 GetAttackSpawn(glm::vec3 otherwise) const { return data.AttackSpawn ? (*data.AttackSpawn)() : otherwise; }
    glm::quat GetRotation(glm::quat otherwise) const { return data.Rotation ? (*data.Rotation)() : otherwise; }
    bool GetFixedPosition(bool otherwise) const { return GetData(&ContextData::FixedPosition, otherwise); }
    glm::vec3 GetAbilitySpawnPosition(glm::vec3 otherwise) const {
        return GetData(&ContextData::AbilitySpawnPosition, otherwise);
    }
    float GetRadius(float otherwise) const { return GetData(&ContextData::Radius, otherwise); }
    float GetEnchantmentMultiplicator(float otherwise) const {
        return GetData(&ContextData::EnchantmentMultiplicator, otherwise);
    }
    float GetEnchantmentPercentAddition(float otherwise) const {
        return GetData(&ContextData::EnchantmentPercentAddition, otherwise);
    }
    float GetEnchantmentHealMultiplicator(float otherwise) const {
        return GetData(&ContextData::EnchantmentHealMultiplicator, otherwise);
    }
    float GetEnchantmentDamageMultiplicator(float otherwise) const {
        return GetData(&ContextData::EnchantmentDamageMultiplicator, otherwise);
    }
    float GetEnchantmentAttackSpeedMultiplicator(float otherwise) const {
        return GetData(&ContextData::EnchantmentAttackSpeedMultiplicator, otherwise);
    }
    AbilityCustomCommandType GetCustomCommand() const { return GetData(&ContextData::CustomCommand, {}); }
    /// So much of the damage that it was handed, or else of that type.
    DamageValue GetDamage(DamageType, float coefficient) const;

private:
    AbilityContext(std::shared_ptr<const Ability> ability, const ContextData& data, int id)
        : ability(std::move(ability)), id(id), isChild(true), data(data) {}

    static inline int IdGen = 0;
    int id;
    bool isChild = false;
    ContextData data;
};
