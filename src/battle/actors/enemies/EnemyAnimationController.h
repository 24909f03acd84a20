#pragma once

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

class Animator;

/// Tells an enemy's body what to do, and hears from it when a blow begins, lands and is over.
class EnemyAnimationController : public Component {
public:
    bool IsRun() const { return Read("IsRun", 0) != 0; }
    bool InFly() const { return Read("InFly", 0) != 0; }
    bool IsDead() const { return Read("IsDead", 0) != 0; }
    void SetIsRun(bool);  ///< while it attacks, this and the next do nothing
    void SetInFly(bool);
    void SetIsDead(bool);

    float initialRunSpeed = 1, initialAttackSpeed = 1;  ///< as its body does it by nature
    float WalkRunBlend() const { return Read("WalkRunBlend", 0); }
    float RunSpeed() const { return Read("Speed", 1); }
    float AttackSpeed() const { return Read("AttackSpeed", 1); }
    float SpecialAttackSpeed() const { return Read("AdditionAttackSpeed", 1); }
    void SetWalkRunBlend(float part);  ///< of its full speed
    void SetRunSpeed(float);
    void SetAttackSpeed(float);
    void SetAttackSpeedMul(float);  ///< on top of that, from now on
    void SetSpecialAttackSpeed(float);

    void Attack();
    void AdditionAttack();
    void Spawn();
    void StartTeleportAction();  ///< this and the next are also told to all who listen
    void StopTeleportAction();
    void TakeDamage();
    void DoHello();
    /// From its wind-up until it stands again.
    bool InAttack() const { return inAttack; }
    void SetInAttack(bool);

    bool InAdditionAttack = false, InSpawn = false;  ///< whoever has begun one says when it is over

    Signal<> OnAttackEvent;  ///< the blow lands

    // Events of the clips
    void OnAttackStart() { SetInAttack(true); }
    void OnAttack() { OnAttackEvent.Raise(); }
    void OnAttackEnd() { SetInAttack(false); }

    void OnCreate() override;

private:
    float Read(const char* parameter, float withoutAnimator) const;

    Animator* animator = nullptr;  // on the same object, and gone with it; a body may stand still
    float attackSpeed = 1, attackSpeedMul = 1;
    bool inAttack = false;

public:
    FIELDS(EnemyAnimationController, attackSpeedMul)
    CALLS(OnAttackStart, OnAttack, OnAttackEnd)
};
