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

/// A creature that fights the hero. While it is switched on and has a target, it walks and its behaviour tree says what
/// it does.
class Enemy : public Combat {
public:
    ::Matter Matter = ::Matter::NotSet;
    WorldType worldType = WorldType::Forest;                                  ///< where it is at home
    RuntimeFloatVariable power{IFloatVariable::RoundModeType::Trunk};         ///< damage of one attack
    RuntimeFloatVariable movementSpeed{IFloatVariable::RoundModeType::None};  ///< units a second
    RuntimeFloatVariable attackSpeed{IFloatVariable::RoundModeType::None};    ///< attacks a second
    int level = 1, wave = 1;
    Ref<Object> markerAttackSpawn, marketCenter;  ///< where its attacks begin, and its middle; it may have neither

    bool attackable = true;         ///< off: nobody aims at it
    bool denyAutoEnable = false;    ///< it can't be switched on for now
    bool allowDieAnimation = true;  ///< off: something holds its body, and its death isn't shown before it lets go
    bool dieFxComplete = false;     ///< its death has been seen to the end
    Ref<Combat> target;
    Signal<Ability&> onAttack;

    EnemyAttack& Attack() const;
    const ::BattleSide& BattleSide() const;
    EnemyUI* UI() const;  ///< it may have none
    /// Of the same kind.
    bool Equals(const Enemy* other) const { return other && other->BaseName == BaseName; }
    /// Throws, with the name of the part, for an object that lacks one which every enemy needs.
    static void CheckParts(const Object&);

    bool CanAim() const override { return !isDie && (enabledAI || isStunned) && attackable; }
    bool Enabled() const override { return enabledAI; }
    void Enable(bool) override;
    void ToggleEnable() { Enable(!enabledAI); }
    /// It stands where it is, and can be hit.
    void Stun(bool);
    void DoHello();
    /// Both are off while it hides: then nothing touches it, and it needs no floor.
    void SetSolid(bool);
    void ShowBars(bool) const;

    void SyncSettings(const EnemyStats&);
    void SyncValues();  ///< it walks as fast as `movementSpeed` says now
    /// Not by a blow: nobody hears of a hit.
    void LoseHealth(float);
    /// It was dead before the player came back to this battle: no coins, no show.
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

    // On the same object, and gone with it; the last two may be missing
    NavAgent* agent = nullptr;
    RigidBody* rb = nullptr;
    BehaviourTree* behaviorTree = nullptr;
    EnemyAnimationController* animation = nullptr;

    float changeTargetAgo = std::numeric_limits<float>::max();
    bool canHello = false;
    bool enabledAI = false, isStunned = false, isSolid = true;
    bool isBroken = false;  // it lacks a part, has said so, and never fights

public:
    FIELDS_WITH_BASE(Enemy, Combat, Matter, worldType, wave, markerAttackSpawn, marketCenter, canHello,
                     overrideCoinsCount)
};
