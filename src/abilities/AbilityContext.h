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

/// The values that a context can contain. GetData() and WithNewData() take the pointer to one of these members, such as
/// `&ContextData::Radius`.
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

/// The values with which an ability is started, such as its target, start position and damage. The functions
/// With...() return a changed copy with the same id, so an ability and those that it starts have the same id.
class AbilityContext {
public:
    AbilityContext() : id(IdGen++) {}
    explicit AbilityContext(std::shared_ptr<const Ability> ability) : ability(std::move(ability)), id(IdGen++) {}

    /// The running ability; nullptr before one is started. The first that is started with this context also sets it.
    mutable std::shared_ptr<const Ability> ability;
    std::function<void()> OnDone;  ///< called when the ability ends; not copied to new contexts
    bool isOfShot = false;         ///< true: the ability is a shot, or was started by one
    /// To be called when the ability has ended. Calls OnDone, and removes the ability from the list of running ones.
    void Done(IAbilityEnvironment&) const;

    int Id() const { return id; }
    /// Whether the context was made from another one. A dead fighter can't start new abilities, but abilities that he
    /// started before can start others.
    bool IsChild() const { return isChild; }
    AbilityContext WithAbility(std::shared_ptr<const Ability>) const;
    template <class T>
    AbilityContext WithNewData(std::optional<T> ContextData::*key, std::type_identity_t<T> value) const {
        AbilityContext next = WithAbility(ability);
        next.data.*key = std::move(value);
        return next;
    }
    /// Returns a copy, in which the values of `other` replace those of this context. The id stays the same.
    AbilityContext Merge(const AbilityContext& other) const;

    AbilityContext WithTargetOverride(IAbilityEnemy* target) const;
    AbilityContext WithAttackSpawnOverride(glm::vec3 point) const;
    /// For a start position that moves: `point` is called each time the ability needs its start position.
    AbilityContext WithAttackSpawnOverride(std::function<glm::vec3()> point) const;
    AbilityContext WithRotationOverride(glm::quat) const;
    AbilityContext WithRotationOverride(std::function<glm::quat()>) const;
    /// True: the ability stays in its place when its owner moves.
    AbilityContext WithFixedPosition(bool) const;
    AbilityContext WithAbilitySpawnPosition(glm::vec3) const;  ///< position of the drop that starts the ability
    AbilityContext WithRadiusOverride(float) const;
    AbilityContext WithDamage(DamageValue) const;
    AbilityContext WithEnchantmentMultiplicator(float) const;
    AbilityContext WithEnchantmentPercentAddition(float) const;
    AbilityContext WithEnchantmentHealMultiplicator(float) const;
    AbilityContext WithEnchantmentDamageMultiplicator(float) const;
    AbilityContext WithEnchantmentAttackSpeedMultiplicator(float) const;

    /// Each function returns `otherwise` when the context doesn't contain the value. For a target that was set, but has
    /// been destroyed, GetTarget() returns nullptr.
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
    /// The context's damage times `coefficient` or, if the context has none, damage of the given type.
    DamageValue GetDamage(DamageType, float coefficient) const;

private:
    AbilityContext(std::shared_ptr<const Ability> ability, const ContextData& data, int id)
        : ability(std::move(ability)), id(id), isChild(true), data(data) {}

    static inline int IdGen = 0;
    int id;
    bool isChild = false;
    ContextData data;
};
