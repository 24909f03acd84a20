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

/// Hears of a hit before it lands, and changes it or, by giving nothing back, drops it.
using DamageMiddleware = std::function<std::optional<HitEventData>(const HitEventData&)>;

/// A fighter or a hazard as abilities see it: it runs them, and it is what they meet. Keep it as Ref<IAbilityEnemy>;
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
    virtual glm::vec3 AbilitySpawn() const = 0;  ///< where its abilities begin
    virtual glm::quat AbilitySpawnRotation() const = 0;
    virtual glm::vec3 LookOn() const = 0;  ///< where it aims

    virtual const ::BattleSide& BattleSide() const = 0;
    virtual void SetBattleSide(const ::BattleSide&) = 0;
    virtual unsigned CollisionMask() const = 0;        ///< layers that stop its shots
    virtual unsigned CollisionMaskTarget() const = 0;  ///< layers that its abilities hurt
    std::vector<int> CollisionLayersTarget() const;    ///< the same by their numbers
    virtual bool IsTarget(const Object&) const = 0;    ///< on one of those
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
    virtual IFloatVariable& CriticalChance() = 0;  ///< chances and bonuses are percents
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

    // Several may want each of these at once: it lasts until all who switched it on have switched it off.
    virtual bool Unbreakable() const = 0;  ///< no hit does anything
    virtual void SetUnbreakable(bool) = 0;
    virtual bool Hidden() const = 0;
    virtual void SetHidden(bool) = 0;
    virtual bool Stunned() const = 0;
    virtual void SetStunned(bool) = 0;
    virtual bool CantDamageByObstacles() const = 0;
    virtual void SetCantDamageByObstacles(bool) = 0;
    /// Over its whole body, until the handle ends; the newest shows.
    virtual Handle Tint(Colour) = 0;
    /// The same as a warning, on those who show such: no handle from the hero and from most hazards.
    virtual Handle AdditionColor(Colour) = 0;

    /// One hit. Returns whether it did anything: it may miss, or be dropped.
    virtual bool TakeDamage(const Ability&, IAbilityEnemy& from, const DamageValue&) = 0;
    /// So many times the dealer's power.
    bool TakeDamage(const Ability&, IAbilityEnemy& from, float coefficient);
    virtual void Impact(glm::vec3 force) = 0;
    virtual void Heal(int value) = 0;
    virtual void HealPercent(float percent) = 0;  ///< of its full health
    /// Disposing the handle takes it away again.
    virtual Handle AddDamageMiddleware(DamageMiddleware) = 0;
    /// Holds its model as it stands: no death animation and, if wanted, no motion at all.
    virtual void LockModel(bool locked, bool lockAnimation) = 0;

    /// Puts an enchantment on it. Refused, with no handle, when it has one of that id already and `force` isn't set.
    /// The handle's end tells that this enchantment is over; `cancel` ends it from this side.
    virtual Handle ApplyEnchantment(const Ability&, bool force, std::function<void()> cancel) = 0;
    /// Cancels all of that ability's id. Returns whether there were any.
    virtual bool UnApplyEnchantment(const Ability&) = 0;
    /// The hero counts it among his enchantments until the handle ends, without a word. Others give no handle.
    virtual Handle ListAsEnchantment(const Ability&) { return {}; }

    std::weak_ptr<AuraRing> ring;  ///< what circles it, for further abilities to join
};
