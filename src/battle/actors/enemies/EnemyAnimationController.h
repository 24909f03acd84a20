#pragma once

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

class Animator;

/// Controls an enemy's Animator, and hears from its clips when an attack begins, lands and ends.
class EnemyAnimationController : public Component {
public:
    bool IsRun() const { return Read("IsRun", 0) != 0; }
    bool InFly() const { return Read("InFly", 0) != 0; }
    bool IsDead() const { return Read("IsDead", 0) != 0; }
    void SetIsRun(bool);  ///< does nothing while it attacks, like SetInFly()
    void SetInFly(bool);
    void SetIsDead(bool);

    float initialRunSpeed = 1, initialAttackSpeed = 1;  ///< the Animator's values at the start
    float WalkRunBlend() const { return Read("WalkRunBlend", 0); }
    float RunSpeed() const { return Read("Speed", 1); }
    float AttackSpeed() const { return Read("AttackSpeed", 1); }
    float SpecialAttackSpeed() const { return Read("AdditionAttackSpeed", 1); }
    void SetWalkRunBlend(float part);  ///< of its full speed
    void SetRunSpeed(float);
    void SetAttackSpeed(float);
    void SetAttackSpeedMul(float);  ///< multiplies all attack speeds from now on
    void SetSpecialAttackSpeed(float);

    void Attack();
    void AdditionAttack();
    void Spawn();
    void StartTeleportAction();  ///< like StopTeleportAction(), also publishes an event
    void StopTeleportAction();
    void TakeDamage();
    void DoHello();
    /// True from the wind-up of an attack until its animation ends.
    bool InAttack() const { return inAttack; }
    void SetInAttack(bool);

    bool InAdditionAttack = false, InSpawn = false;  ///< to be cleared by whoever began it

    Signal<> OnAttackEvent;  ///< the attack lands

    // Called by the events of the clips
    void OnAttackStart() { SetInAttack(true); }
    void OnAttack() { OnAttackEvent.Raise(); }
    void OnAttackEnd() { SetInAttack(false); }

    void OnCreate() override;

private:
    float Read(const char* parameter, float withoutAnimator) const;

    Animator* animator = nullptr;  // on the same object; nullptr for a body without animations
    float attackSpeed = 1, attackSpeedMul = 1;
    bool inAttack = false;

public:
    FIELDS(EnemyAnimationController, attackSpeedMul)
    CALLS(OnAttackStart, OnAttack, OnAttackEnd)
};
