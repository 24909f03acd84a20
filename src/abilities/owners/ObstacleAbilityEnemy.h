/*
 * Gives a hazard the full interface of an ability owner while most of that interface does nothing.
 * Abilities read their start, direction, side and target from it, which come from the hazard's
 * object, an optional child marker and a replaceable side. Stats and flags are real storage that
 * can be read and written, but damage, healing, impacts and enchantments are ignored. Listeners
 * get real signals that stay silent, so code that handles fighters needs no special case for
 * hazards.
 */
#pragma once

#include "abilities/IAbilityEnemy.h"
#include "core/variables/FloatVariable.h"
#include "engine/world/Object.h"

/// For hazards that change their colour before they attack.
class IAdditionColorSupport {
public:
    virtual ~IAdditionColorSupport() = default;
    // Returned by reference because Tint() reads the old colour and writes the new one through it.
    virtual Colour& AdditionColor() = 0;  ///< colour of the whole body
};

/// Makes a hazard the owner of abilities. It can't be damaged or enchanted, and aims only at the hero. It has no
/// attack power, so its abilities must do fixed damage. Refs to it become empty as soon as its object is destroyed.
class ObstacleAbilityEnemy : public Destroyable, public IAbilityEnemy {
public:
    /// Abilities start at the child object "marker-attack-spawn". Without `lookOnCalculate`, they go straight ahead.
    explicit ObstacleAbilityEnemy(Object&, std::function<glm::vec3()> lookOnCalculate = {});

    Object& Self() const override { return *self; }
    // Becomes true through Die(), which the component added by the constructor calls when the
    // object is destroyed.
    bool IsDestroyed() const { return IsGone(); }
    bool IsBossEnemy() const override { return false; }
    // Stays false even if HP() is set to 0, since the stat isn't consulted.
    bool IsDead() const override { return false; }
    bool AllowProcessAbilitiesAfterDie() const override { return true; }
    ::Matter Matter() const override { return {}; }

    glm::vec3 Position() const override { return self->Position(); }
    glm::vec3 Center() const override { return Position(); }
    glm::quat Rotation() const override { return self->Rotation(); }
    glm::vec3 AbilitySpawn() const override { return SpawnMarker().Position(); }
    glm::quat AbilitySpawnRotation() const override { return SpawnMarker().Rotation(); }
    // A point in the world, not a direction: without the callback it lies ahead of the object, so
    // it moves and turns with it.
    glm::vec3 LookOn() const override { return lookOnCalculate ? lookOnCalculate() : Position() + self->Forward(); }

    const ::BattleSide& BattleSide() const override { return *side; }
    // Keeps only the address, so the side must live at least as long as this owner uses it. Masks
    // and IsTarget() follow the new side from the next call on, but Target() still finds the hero.
    void SetBattleSide(const ::BattleSide& now) override { side = &now; }
    unsigned CollisionMask() const override;
    unsigned CollisionMaskTarget() const override;
    bool IsTarget(const Object&) const override;
    IAbilityEnemy* Target() const override;
    std::vector<IAbilityEnemy*> Targets() const override;

    // These signals are never raised
    Signal<>& onBeforeDie() override { return never; }
    Signal<>& onAfterDie() override { return never; }
    Signal<>& onDestroy() override { return never; }
    Signal<float, AttackType, bool>& onHit() override { return neverHit; }
    Signal<Ability&>& onAttack() override { return neverAttacks; }
    // Shares its signal with onAttack(), which has the same type; this is harmless as neither is
    // raised.
    Signal<Ability&>& onBaseAbilityChange() override { return neverAttacks; }

    // The stats are handed out as references, so a change by an ability is kept and seen by later
    // readers. Damage and healing don't alter this value.
    IFloatVariable& HP() override { return hp; }
    IFloatVariable& AttackPower() override { return attackPower; }
    IFloatVariable& AdditionAttackPower() { return additionAttackPower; }
    IFloatVariable& AttackSpeed() override { return attackSpeed; }
    IFloatVariable& MovementSpeed() override { return movementSpeed; }
    IFloatVariable& CriticalChance() override { return criticalChance; }
    IFloatVariable& CriticalMultiplicator() override { return criticalMultiplicator; }
    IFloatVariable& CriticalPlusDamage() override { return criticalPlusDamage; }
    IFloatVariable& PlusBossCriticalChance() override { return plusBossCriticalChance; }
    IFloatVariable& PlusBossCriticalMultiplicator() override { return plusBossCriticalMultiplicator; }
    IFloatVariable& MissChance() override { return missChance; }
    IFloatVariable& PlusAttackBoss() override { return plusAttackBoss; }
    IFloatVariable& PlusAttackNoneBoss() override { return plusAttackNoneBoss; }
    IFloatVariable& MultipleAttackNoneBoss() override { return multipleAttackNoneBoss; }
    IFloatVariable& MultipleAttackBoss() override { return multipleAttackBoss; }
    IFloatVariable& AttackBonusPercent() override { return attackBonusPercent; }
    IFloatVariable& HealBonusPercent() override { return healBonusPercent; }
    IFloatVariable& AttackSpeedBonusPercent() override { return attackSpeedBonusPercent; }
    IFloatVariable& DeadShotChance() override { return deadShotChance; }

    // The flags from here on are only remembered: setting one changes nothing else in this class,
    // neither the look nor the movement of the hazard.
    bool Unbreakable() const override { return unbreakable; }
    void SetUnbreakable(bool now) override { unbreakable = now; }
    bool Hidden() const override { return hidden; }
    void SetHidden(bool now) override { hidden = now; }
    bool Stunned() const override { return stunned; }
    void SetStunned(bool now) override { stunned = now; }
    bool CantDamageByObstacles() const override { return cantDamageByObstacles; }
    void SetCantDamageByObstacles(bool now) override { cantDamageByObstacles = now; }
    Handle Tint(Colour) override;
    Handle AdditionColor(Colour colour) override { return Tint(colour); }

    // Reports that no damage was done, whatever the value, and leaves HP() alone.
    IDamageResult TakeDamage(const Ability&, IAbilityEnemy&, const DamageValue&) override { return DamageResultNone; }
    void Impact(glm::vec3) override {}
    void Heal(int) override {}
    void HealPercent(float) override {}
    // The handle is empty because nothing was added, so there is nothing to undo.
    Handle AddDamageMiddleware(DamageMiddleware) override { return {}; }
    void LockModel(bool, bool) override {}
    // The callback is dropped without being called, so a caller must not wait for it.
    Handle ApplyEnchantment(const Ability&, bool, std::function<void()>) override { return {}; }
    bool Holds(const std::string&) const override { return false; }
    bool UnApplyEnchantment(const Ability&) override { return false; }

private:
    class Watch;
    // A stat that isn't rounded and starts at 0 unless a value is given.
    struct Stat : RuntimeFloatVariable {
        Stat(float value = 0) : RuntimeFloatVariable(RoundModeType::None, value) {}
    };
    // Falls back to the object itself when the marker is absent, so an ability can start even on a
    // hazard without one.
    Object& SpawnMarker() const { return markerAttackSpawn ? *markerAttackSpawn : *self; }

    Ref<Object> self, markerAttackSpawn;
    std::function<glm::vec3()> lookOnCalculate;
    // A pointer rather than a reference, because SetBattleSide() must be able to switch it. It
    // starts as the enemy side and isn't null.
    const ::BattleSide* side;
    // A multiplier of 1 leaves a product as it was, for example 20 * 1 = 20, where the usual 0
    // would wipe it out.
    Stat hp{100}, criticalMultiplicator{1};
    Stat attackPower, additionAttackPower, attackSpeed, movementSpeed, criticalChance, criticalPlusDamage,
        plusBossCriticalChance, plusBossCriticalMultiplicator, missChance, plusAttackBoss, plusAttackNoneBoss,
        multipleAttackNoneBoss, multipleAttackBoss, attackBonusPercent, healBonusPercent, attackSpeedBonusPercent,
        deadShotChance;
    bool unbreakable = false, hidden = false, stunned = false, cantDamageByObstacles = false;
    Signal<> never;
    Signal<float, AttackType, bool> neverHit;
    Signal<Ability&> neverAttacks;
};
