#pragma once

#include <limits>

#include "battle/actors/combat/Combat.h"
#include "settings/catalogue/Matter.h"
#include "settings/schema/WorldType.h"

class Ability;
class BehaviourTree;
class EnemyAnimationController;
class EnemyAttack;
class EnemyUI;
class NavAgent;
class RigidBody;
struct EnemyStats;

/// A creature that fights against the hero or, when it was charmed or summoned to help him, on his side. While it is
/// enabled and has a target, its behaviour tree controls it.
class Enemy : public Combat {
public:
    ::Matter Matter = ::Matter::NotSet;
    WorldType worldType = WorldType::Forest;                                  ///< the world where this enemy lives
    RuntimeFloatVariable power{IFloatVariable::RoundModeType::Trunk};         ///< damage of one attack
    RuntimeFloatVariable movementSpeed{IFloatVariable::RoundModeType::None};  ///< units per second
    RuntimeFloatVariable attackSpeed{IFloatVariable::RoundModeType::None};    ///< attacks per second
    int level = 1, wave = 1;
    /// Where its attacks start, and the centre of its body. An enemy may have neither.
    Ref<Object> markerAttackSpawn, marketCenter;

    bool attackable = true;       ///< false: nobody can aim at this enemy
    bool denyAutoEnable = false;  ///< true: Enable(true) does nothing, for example during a boss's intro
    /// False while IAbilityEnemy::LockModel() holds the enemy's body. An enemy that dies then has no death animation,
    /// and disappears when its body is released.
    bool allowDieAnimation = true;
    bool dieFxComplete = false;  ///< true after the death animation, for which the result of a won battle waits
    Ref<Combat> target;
    Signal<Ability&> onAttack;

    EnemyAttack& Attack() const;
    const ::BattleSide& BattleSide() const;
    EnemyUI* UI() const;  ///< nullptr for an enemy without bars
    /// Whether `other` is the same kind of enemy.
    bool Equals(const Enemy* other) const { return other && other->BaseName == BaseName; }
    /// Throws an Error that names the missing component when the object lacks one that every enemy needs.
    static void CheckParts(const Object&);

    bool CanAim() const override { return !isDie && (enabledAI || isStunned) && attackable; }
    bool Enabled() const override { return enabledAI; }
    void Enable(bool) override;
    void ToggleEnable() { Enable(!enabledAI); }
    /// A stunned enemy neither walks nor attacks, but can be hit.
    void Stun(bool);
    void DoHello();
    /// `false`: nothing can touch the enemy, because its colliders are disabled, and it doesn't fall.
    void SetSolid(bool);
    void ShowBars(bool) const;

    void SyncSettings(const EnemyStats&);
    void SyncValues();  ///< applies `movementSpeed` to the enemy's NavAgent
    /// Takes health from the enemy without a hit, so no hit event is published.
    void LoseHealth(float);
    /// Kills an enemy without coins and effects, because it was dead already when the battle was saved.
    void SilenceInstantKill();

    IDamageResult TakeDamage(const std::string& sourceId, Attacker* from, Attacker::PowerValue, AttackType) override;
    IDamageResult TakeDamage(const std::string& sourceId, Attacker& from, float modificator, bool fromDPS,
                             AttackType) override;

    void OnCreate() override;
    void OnFrame() override;

protected:
    void RaiseHitEvent(const HitEventData&) override;
    void RaiseHPDeltaEvent(float delta) override;
    void RaiseDieEvent(const DieEventData&) override;

private:
    void EnableBehavior(bool);
    void StartTree();
    void StayInArena();
    void InitBehaviorTreeVariables();
    bool NeedsTarget() const;
    void ChooseTarget();
    void SyncAnimationsSpeed();
    void Fall();

    // Components of the same object, which live as long as this one. The last two may be nullptr.
    NavAgent* agent = nullptr;
    RigidBody* rb = nullptr;
    BehaviourTree* behaviorTree = nullptr;
    EnemyAnimationController* animation = nullptr;
    mutable EnemyAttack* attack = nullptr;  // found by the first call of Attack(), which may come before OnCreate

    Ref<Attacker> targetsAttack;
    float changeTargetAgo = std::numeric_limits<float>::max();
    bool wasInside = false;  // in the arena where the hero is
    bool canHello = false;
    bool enabledAI = false, isStunned = false, isSolid = true;
    bool isBroken = false;  // true: a component that every enemy needs is missing, so this enemy never fights

public:
    FIELDS_WITH_BASE(Enemy, Combat, Matter, worldType, wave, markerAttackSpawn, marketCenter, canHello,
                     overrideCoinsCount)
};
