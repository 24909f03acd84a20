#pragma once

#include <memory>
#include <vector>

#include "abilities/IAbilityEnemy.h"
#include "abilities/owners/FighterLook.h"
#include "battle/actors/combat/Combat.h"

/// An enchantment of a fighter, and how many times the fighter has it.
struct HeldEnchantment {
    std::shared_ptr<const Ability> ability;
    int count = 1;
};

/// Base class of PlayerAbilityEnemy and EnemyAbilityEnemy. It is a component of the fighter's own object.
class FighterAbilityEnemy : public Component, public IAbilityEnemy {
public:
    Object& Self() const override { return Owner(); }
    bool IsBossEnemy() const override { return combat->IsBoss(); }
    bool IsDead() const override { return combat->isDie; }
    glm::vec3 Position() const override { return Owner().Position(); }
    glm::quat Rotation() const override { return Owner().Rotation(); }
    glm::vec3 Center() const override { return CentreMarker().Position(); }
    glm::vec3 AbilitySpawn() const override { return SpawnMarker().Position(); }
    glm::quat AbilitySpawnRotation() const override { return SpawnMarker().Rotation(); }

    const ::BattleSide& BattleSide() const override { return *attacker->BattleSide(); }
    void SetBattleSide(const ::BattleSide& side) override { attacker->SetBattleSide(side); }
    unsigned CollisionMask() const override;
    unsigned CollisionMaskTarget() const override;
    bool IsTarget(const Object&) const override;
    IAbilityEnemy* Target() const override;
    std::vector<IAbilityEnemy*> Targets() const override;

    Signal<>& onBeforeDie() override { return combat->OnBeforeDie; }
    Signal<>& onAfterDie() override { return combat->OnDie; }
    Signal<>& onDestroy() override { return combat->BeforeDestroy; }
    Signal<float, AttackType, bool>& onHit() override { return combat->OnHit; }

    IFloatVariable& HP() override { return combat->hp; }
    IFloatVariable& MissChance() override { return combat->missPercent; }
    IFloatVariable& AttackPower() override { return *attacker->power; }
    IFloatVariable& AdditionAttackPower() { return Nothing(); }
    IFloatVariable& CriticalChance() override { return Nothing(); }
    IFloatVariable& CriticalMultiplicator() override { return Nothing(); }
    IFloatVariable& CriticalPlusDamage() override { return Nothing(); }
    IFloatVariable& PlusBossCriticalChance() override { return Nothing(); }
    IFloatVariable& PlusBossCriticalMultiplicator() override { return Nothing(); }
    IFloatVariable& PlusAttackBoss() override { return Nothing(); }
    IFloatVariable& PlusAttackNoneBoss() override { return Nothing(); }
    IFloatVariable& MultipleAttackNoneBoss() override { return Nothing(); }
    IFloatVariable& MultipleAttackBoss() override { return Nothing(); }
    IFloatVariable& AttackBonusPercent() override { return Nothing(); }
    IFloatVariable& HealBonusPercent() override { return Nothing(); }
    IFloatVariable& AttackSpeedBonusPercent() override { return Nothing(); }
    IFloatVariable& DeadShotChance() override { return Nothing(); }

    bool Unbreakable() const override { return unbreakable.wanted; }
    void SetUnbreakable(bool) override;
    bool Hidden() const override { return hidden.wanted; }
    void SetHidden(bool) override;
    bool Stunned() const override { return stunned.wanted; }
    void SetStunned(bool) override;
    bool CantDamageByObstacles() const override { return combat->cantDamageByObstacles; }
    void SetCantDamageByObstacles(bool) override;
    /// A boss keeps nearly his own colours, since the hero's effects last for most of the fight.
    Handle Tint(Colour colour) override { return look.Tint(IsBossEnemy() ? Fade(colour, 0.4f) : colour); }
    Handle AdditionColor(Colour) override { return {}; }

    IDamageResult TakeDamage(const Ability&, IAbilityEnemy& from, const DamageValue&) override;
    void Impact(glm::vec3 force) override;
    void Heal(int value) override { combat->Heal(value); }
    void HealPercent(float percent) override { combat->HealPercent(percent / 100); }
    Handle AddDamageMiddleware(DamageMiddleware middleware) override {
        return combat->AddDamageMiddleware(std::move(middleware));
    }
    void LockModel(bool, bool) override {}

    Handle ApplyEnchantment(const Ability&, bool force, std::function<void()> cancel) override;
    bool UnApplyEnchantment(const Ability&) override;
    bool EnchantmentAlreadyApplied(const std::string& abilityId) const;
    bool Holds(const std::string& abilityId) const override { return EnchantmentAlreadyApplied(abilityId); }
    /// The fighter's enchantments, the oldest first. There is one entry for each id.
    const std::vector<HeldEnchantment>& Enchantments() const { return enchantments; }

    void OnCreate() override;

protected:
    virtual Combat* Aim() const = 0;
    virtual void Stun(bool) = 0;
    /// The child objects "marker-center" and "marker-attack-spawn" of the fighter or, if it
    /// lacks them, the fighter itself.
    virtual Object& CentreMarker() const;
    virtual Object& SpawnMarker() const;
    /// By how much another enchantment of this ability increases its `count`.
    virtual int StackStep(const Ability&) { return 1; }
    /// Hold() returns whether the enchantment is the first one with its id, Release() whether it was the last one.
    bool Hold(const Ability&, int step);
    bool Release(const std::string& abilityId);

    FighterLook look{*this};
    // Components of the same object, which is destroyed as a whole, so these pointers stay valid
    Combat* combat = nullptr;
    Attacker* attacker = nullptr;

private:
    struct Enchantment;
    struct State {
        int wanted = 0;  // number of abilities that have activated the state
        bool Changes(bool now);
    };
    /// Stands for stats that the fighter doesn't have. Changes of it have no effect.
    IFloatVariable& Nothing();
    void Remove(const Enchantment&);

    RuntimeFloatVariable nothing{IFloatVariable::RoundModeType::None};
    State unbreakable, hidden, stunned, unhurtByObstacles;
    Handle immunity;
    std::vector<HeldEnchantment> enchantments;
    std::vector<std::shared_ptr<Enchantment>> runs;
};
