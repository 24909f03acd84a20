#pragma once

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

class Animator;

/// Controls an enemy's Animator. The events of its clips tell when an attack begins, hits and ends.
class EnemyAnimationController : public Component {
public:
    bool IsRun() const { return Read("IsRun", 0) != 0; }
    bool InFly() const { return Read("InFly", 0) != 0; }
    bool IsDead() const { return Read("IsDead", 0) != 0; }
    void SetIsRun(bool);  ///< does nothing during an attack, like SetInFly()
    void SetInFly(bool);
    void SetIsDead(bool);

    float initialRunSpeed = 1, initialAttackSpeed = 1;  ///< the Animator's values when the enemy was created
    float WalkRunBlend() const { return Read("WalkRunBlend", 0); }
    float RunSpeed() const { return Read("Speed", 1); }
    float AttackSpeed() const { return Read("AttackSpeed", 1); }
    float SpecialAttackSpeed() const { return Read("AdditionAttackSpeed", 1); }
    void SetWalkRunBlend(float part);  ///< `part`: current speed divided by the full speed
    void SetRunSpeed(float);
    void SetAttackSpeed(float);
    void SetAttackSpeedMul(float);  ///< a factor for the speed of all attack animations from now on
    void SetSpecialAttackSpeed(float);

    void Attack();
    void AdditionAttack();
    void Spawn();
    void StartTeleportAction();  ///< animates how the enemy disappears, and publishes EnemyTeleportStart
    void StopTeleportAction();
    void TakeDamage();
    void DoHello();
    /// True from the beginning of an attack's animation until its end.
    bool InAttack() const { return inAttack; }
    void SetInAttack(bool);

    /// Set by AdditionAttack() and Spawn(), which no enemy of the game uses. Whoever calls them must clear it.
    bool InAdditionAttack = false, InSpawn = false;

    Signal<> OnAttackEvent;  ///< raised at the moment when the attack hits

    // Called by the events of the animation clips
    void OnAttackStart() { SetInAttack(true); }
    void OnAttack() { OnAttackEvent.Raise(); }
    void OnAttackEnd() { SetInAttack(false); }

    void OnCreate() override;

private:
    float Read(const char* parameter, float withoutAnimator) const;

    Animator* animator = nullptr;  // on the same object; nullptr for an enemy without animations
    float attackSpeed = 1, attackSpeedMul = 1;
    bool inAttack = false;

public:
    FIELDS(EnemyAnimationController, attackSpeedMul)
    CALLS(OnAttackStart, OnAttack, OnAttackEnd)
};
