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

/// A creature that fights the hero. While it is enabled and has a target, its behaviour tree controls it.
class Enemy : public Combat {
public:
    ::Matter Matter = ::Matter::NotSet;
    WorldType worldType = WorldType::Forest;                                  ///< the world that it comes from
    RuntimeFloatVariable power{IFloatVariable::RoundModeType::Trunk};         ///< damage of one attack
    RuntimeFloatVariable movementSpeed{IFloatVariable::RoundModeType::None};  ///< units a second
    RuntimeFloatVariable attackSpeed{IFloatVariable::RoundModeType::None};    ///< attacks a second
    int level = 1, wave = 1;
    Ref<Object> markerAttackSpawn, marketCenter;  ///< where its attacks start, and its middle; it may have neither

    bool attackable = true;         ///< off: nobody aims at it
    bool denyAutoEnable = false;    ///< it can't be switched on for now
    bool allowDieAnimation = true;  ///< off: an effect holds its body, and delays its death animation
    bool dieFxComplete = false;     ///< its death has been shown to the end
    Ref<Combat> target;
    Signal<Ability&> onAttack;

    EnemyAttack& Attack() const;
    const ::BattleSide& BattleSide() const;
    EnemyUI* UI() const;  ///< it may have none
    /// Whether both are of the same kind.
    bool Equals(const Enemy* other) const { return other && other->BaseName == BaseName; }
    /// Throws for an object that lacks a component which every enemy needs, and names it.
    static void CheckParts(const Object&);

    bool CanAim() const override { return !isDie && (enabledAI || isStunned) && attackable; }
    bool Enabled() const override { return enabledAI; }
    void Enable(bool) override;
    void ToggleEnable() { Enable(!enabledAI); }
    /// A stunned enemy neither walks nor attacks, but can be hit.
    void Stun(bool);
    void DoHello();
    /// Off while it hides: its colliders are disabled, so nothing touches it, and it doesn't fall.
    void SetSolid(bool);
    void ShowBars(bool) const;

    void SyncSettings(const EnemyStats&);
    void SyncValues();  ///< applies `movementSpeed` to its NavAgent
    /// Takes health without a hit, so no hit event is published.
    void LoseHealth(float);
    /// For an enemy that was dead before a saved battle is resumed: it dies without coins and effects.
    void SilenceInstantKill();

    bool TakeDamage(const std::string& sourceId, Attacker* from, Attacker::PowerValue, AttackType) override;
    bool TakeDamage(const std::string& sourceId, Attacker& from, float modificator, bool fromDPS, AttackType) override;

    void OnCreate() override;
    void OnFrame() override;

protected:
    void RaiseHitEvent(const HitEventData&) override;
    void RaiseHPDeltaEvent(float delta) override;
    void RaiseDieEvent(const DieEventData&) override;

private:
    void EnableBehavior(bool);
    void StartTree();
    void InitBehaviorTreeVariables();
    bool NeedsTarget() const;
    void ChooseTarget();
    void SyncAnimationsSpeed();
    void Fall();

    // Components of the same object, which live as long as this one; the last two may be missing
    NavAgent* agent = nullptr;
    RigidBody* rb = nullptr;
    BehaviourTree* behaviorTree = nullptr;
    EnemyAnimationController* animation = nullptr;

    float changeTargetAgo = std::numeric_limits<float>::max();
    bool canHello = false;
    bool enabledAI = false, isStunned = false, isSolid = true;
    bool isBroken = false;  // it lacks a component that every enemy needs, and never fights

public:
    FIELDS_WITH_BASE(Enemy, Combat, Matter, worldType, wave, markerAttackSpawn, marketCenter, canHello,
                     overrideCoinsCount)
};
