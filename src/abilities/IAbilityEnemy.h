#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <optional>
#include <vector>

#include "abilities/DamageValue.h"
#include "engine/base/Signal.h"
#include "engine/draw/Colour.h"

class Ability;
class AuraRing;
class BattleSide;
class IFloatVariable;
class Object;
enum class Matter;
struct HitEventData;

/// Called before a hit takes effect. Returns the hit, changed or not, or nothing to ignore it.
using DamageMiddleware = std::function<std::optional<HitEventData>(const HitEventData&)>;

/// A fighter or a hazard, as abilities see it: as their owner and as their target. Keep it as Ref<IAbilityEnemy>;
/// `Object::Find<IAbilityEnemy>()` gives that of an object.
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
    virtual glm::vec3 AbilitySpawn() const = 0;  ///< where its abilities start
    virtual glm::quat AbilitySpawnRotation() const = 0;
    virtual glm::vec3 LookOn() const = 0;  ///< the point that it aims at

    virtual const ::BattleSide& BattleSide() const = 0;
    virtual void SetBattleSide(const ::BattleSide&) = 0;
    virtual unsigned CollisionMask() const = 0;        ///< layers that stop its shots
    virtual unsigned CollisionMaskTarget() const = 0;  ///< layers that its abilities damage
    std::vector<int> CollisionLayersTarget() const;    ///< the same as layer numbers
    virtual bool IsTarget(const Object&) const = 0;    ///< whether the object is on one of those layers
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
    virtual IFloatVariable& CriticalChance() = 0;  ///< chances and bonuses are in percent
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

    // Several abilities can switch on each of these states: it lasts until all of them have switched it off.
    virtual bool Unbreakable() const = 0;  ///< hits have no effect
    virtual void SetUnbreakable(bool) = 0;
    virtual bool Hidden() const = 0;
    virtual void SetHidden(bool) = 0;
    virtual bool Stunned() const = 0;
    virtual void SetStunned(bool) = 0;
    virtual bool CantDamageByObstacles() const = 0;
    virtual void SetCantDamageByObstacles(bool) = 0;
    /// Colours the whole body until the handle is disposed. Of several colours, the newest is shown.
    virtual Handle Tint(Colour) = 0;
    /// The same as a warning before an attack. The hero and most hazards don't show it, and return an empty handle.
    virtual Handle AdditionColor(Colour) = 0;

    /// Deals one hit. Returns whether it had an effect: it may miss, or be ignored.
    virtual bool TakeDamage(const Ability&, IAbilityEnemy& from, const DamageValue&) = 0;
    /// The same, with the attacker's power times `coefficient`.
    bool TakeDamage(const Ability&, IAbilityEnemy& from, float coefficient);
    virtual void Impact(glm::vec3 force) = 0;
    virtual void Heal(int value) = 0;
    virtual void HealPercent(float percent) = 0;  ///< of the full health
    /// Disposing the handle removes the middleware.
    virtual Handle AddDamageMiddleware(DamageMiddleware) = 0;
    /// Prevents the death animation; with `lockAnimation`, all animation.
    virtual void LockModel(bool locked, bool lockAnimation) = 0;

    /// Registers an enchantment. Returns an empty handle when there is one with that id already, unless `force` is set.
    /// Disposing the handle means that the enchantment is over; `cancel` is called to end it from here.
    virtual Handle ApplyEnchantment(const Ability&, bool force, std::function<void()> cancel) = 0;
    /// Cancels all enchantments of that ability's id. Returns whether there were any.
    virtual bool UnApplyEnchantment(const Ability&) = 0;
    /// Lists the ability among the hero's enchantments until the handle is disposed, without an event. Others return an
    /// empty handle.
    virtual Handle ListAsEnchantment(const Ability&) { return {}; }

    std::weak_ptr<AuraRing> ring;  ///< the objects circling it, which further abilities can join
};
