#pragma once

#include <any>
#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "abilities/DamageValue.h"
#include "battle/actors/combat/AttackType.h"
#include "engine/base/Error.h"
#include "engine/base/Signal.h"
#include "engine/draw/Colour.h"

class Ability;
class BattleSide;
class IFloatVariable;
class Object;
enum class Matter;
struct HitEventData;

/// Called before a hit takes effect. Returns the hit, which it can change, or nothing to ignore the hit.
using DamageMiddleware = std::function<std::optional<HitEventData>(const HitEventData&)>;

/// A fighter or hazard that can own abilities, and be their target. Keep pointers to it as Ref<IAbilityEnemy>. To get
/// that of an object, call `Object::Find<IAbilityEnemy>()`.
class IAbilityEnemy {
public:
    virtual ~IAbilityEnemy() = default;

    virtual Object& Self() const = 0;
    virtual bool IsBossEnemy() const = 0;
    virtual bool IsDead() const = 0;
    virtual bool AllowProcessAbilitiesAfterDie() const = 0;
    virtual ::Matter Matter() const = 0;

    virtual glm::vec3 Position() const = 0;
    virtual glm::vec3 Center() const = 0;
    virtual glm::quat Rotation() const = 0;
    virtual glm::vec3 AbilitySpawn() const = 0;  ///< position where its abilities start
    virtual glm::quat AbilitySpawnRotation() const = 0;
    virtual glm::vec3 LookOn() const = 0;  ///< the point at which it aims

    virtual const ::BattleSide& BattleSide() const = 0;
    virtual void SetBattleSide(const ::BattleSide&) = 0;
    virtual unsigned CollisionMask() const = 0;        ///< physics layers that stop its shots
    virtual unsigned CollisionMaskTarget() const = 0;  ///< physics layers that its abilities damage
    std::vector<int> CollisionLayersTarget() const;    ///< CollisionMaskTarget() as a list of layers
    virtual bool IsTarget(const Object&) const = 0;    ///< whether the object is on one of these layers
    virtual IAbilityEnemy* Target() const = 0;
    virtual std::vector<IAbilityEnemy*> Targets() const = 0;

    virtual Signal<>& onBeforeDie() = 0;
    virtual Signal<>& onAfterDie() = 0;
    virtual Signal<>& onDestroy() = 0;
    virtual Signal<float, AttackType, bool>& onHit() = 0;
    virtual Signal<Ability&>& onAttack() = 0;
    virtual Signal<Ability&>& onBaseAbilityChange() = 0;

    virtual IFloatVariable& HP() = 0;
    virtual IFloatVariable& AttackPower() = 0;
    virtual IFloatVariable& AttackSpeed() = 0;
    virtual IFloatVariable& MovementSpeed() = 0;
    virtual IFloatVariable& CriticalChance() = 0;  ///< in percent, like all other chances
    virtual IFloatVariable& CriticalMultiplicator() = 0;
    virtual IFloatVariable& CriticalPlusDamage() = 0;
    virtual IFloatVariable& PlusBossCriticalChance() = 0;
    virtual IFloatVariable& PlusBossCriticalMultiplicator() = 0;
    virtual IFloatVariable& MissChance() = 0;
    virtual IFloatVariable& PlusAttackBoss() = 0;
    virtual IFloatVariable& PlusAttackNoneBoss() = 0;
    virtual IFloatVariable& MultipleAttackNoneBoss() = 0;
    virtual IFloatVariable& MultipleAttackBoss() = 0;
    virtual IFloatVariable& AttackBonusPercent() = 0;
    virtual IFloatVariable& HealBonusPercent() = 0;
    virtual IFloatVariable& AttackSpeedBonusPercent() = 0;
    virtual IFloatVariable& DeadShotChance() = 0;

    // Several abilities can put a fighter into the same state, each by a call with `true`. The state lasts until each
    // of them has made a call with `false`.
    virtual bool Unbreakable() const = 0;  ///< whether hits have no effect
    virtual void SetUnbreakable(bool) = 0;
    virtual bool Hidden() const = 0;
    virtual void SetHidden(bool) = 0;
    virtual bool Stunned() const = 0;
    virtual void SetStunned(bool) = 0;
    virtual bool CantDamageByObstacles() const = 0;
    virtual void SetCantDamageByObstacles(bool) = 0;
    /// Colours the whole body until the handle is disposed. When several abilities do that, the newest colour is shown.
    virtual Handle Tint(Colour) = 0;
    /// Colours the body like Tint(), as a warning before an attack. The hero and most hazards return an
    /// empty handle, and show nothing.
    virtual Handle AdditionColor(Colour) = 0;

    /// Does the damage of one hit.
    virtual IDamageResult TakeDamage(const Ability&, IAbilityEnemy& from, const DamageValue&) = 0;
    /// Does the attacker's power times `coefficient` as damage.
    IDamageResult TakeDamage(const Ability&, IAbilityEnemy& from, float coefficient);
    virtual void Impact(glm::vec3 force) = 0;
    virtual void Heal(int value) = 0;
    virtual void HealPercent(float percent) = 0;  ///< `percent` of the full health
    /// The middleware is called for each hit until the handle is disposed.
    virtual Handle AddDamageMiddleware(DamageMiddleware) = 0;
    /// While `locked`, the death animation doesn't begin. With `lockAnimation`, all other animations stop too.
    virtual void LockModel(bool locked, bool lockAnimation) = 0;

    /// Registers an enchantment. Without `force`, returns an empty handle if an enchantment with the same
    /// id is active. The caller disposes the handle when the enchantment has ended. `cancel` is called
    /// when the fighter dies, and by UnApplyEnchantment().
    virtual Handle ApplyEnchantment(const Ability&, bool force, std::function<void()> cancel) = 0;
    /// Cancels all enchantments that have the id of this ability. Returns whether there were any.
    virtual bool UnApplyEnchantment(const Ability&) = 0;
    /// Adds the ability to the list of the hero's enchantments until the handle is disposed, but publishes no event.
    /// For other fighters, returns an empty handle.
    virtual Handle ListAsEnchantment(const Ability&) { return {}; }
    /// Whether the fighter has an enchantment with this id or, if he is the hero, any other ability that he keeps.
    virtual bool Holds(const std::string& abilityId) const = 0;

    /// Abilities can keep values on the fighter, each under a name. Returns `otherwise` when there is none.
    template <class T>
    T GetData(const std::string& name, T otherwise) const {
        auto found = data.find(name);
        if (found == data.end()) return otherwise;
        if (auto* value = std::any_cast<T>(&found->second)) return *value;
        throw Error("Can not cast key " + name + " with " + found->second.type().name() + " to " + typeid(T).name());
    }
    template <class T>
    void SetData(const std::string& name, T value) {
        data[name] = std::move(value);
    }

private:
    std::map<std::string, std::any> data;
};
