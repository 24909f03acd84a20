#pragma once

#include "battle/actors/tasks/EnemyTask.h"
#include "engine/animation/Clip.h"
#include "settings/catalogue/Ability.h"

class EnemyAnimationController;

/// Strikes as often as the enemy's attack speed allows, or once. The blow lands when its motion says so, or after a
/// delay.
class BTAttackAction : public EnemyTask {
public:
    void OnCreate() override;
    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override;

private:
    bool CanAttack() const;
    void Strike();
    void Land() const;
    Routine LandLater(float seconds) const;
    float Delay() const;

    bool fireOnce = false;
    std::shared_ptr<Ability> ability;          // the enemy's attack from now on
    std::shared_ptr<Clip> animationClip;       // this time it moves like that...
    std::string animationClipName = "Attack";  // ...instead of in this state
    float manualAttackActionDelay = -1;        // below 0: the motion says when
    SharedObject switchMarkerAttackSpawn;      // the attack begins there

    EnemyAnimationController* animation = nullptr;
    Handle blow;
    double readyAt = 0;
    bool wasFired = false;

public:
    FIELDS(BTAttackAction, fireOnce, ability, animationClip, animationClipName, manualAttackActionDelay,
           switchMarkerAttackSpawn)
};

/// Whoever touches the enemy is attacked.
class AttackOnCollisionAction : public EnemyTask {
public:
    TaskStatus OnTick() override { return TaskStatus::Running; }
    void OnTriggerEnter(Object&) override;
    FIELDS(AttackOnCollisionAction)
};

/// From now on its attacks look so many times as fast.
class ChangeAttackAnimationMul : public EnemyTask {
public:
    void OnStart() override;

private:
    float value = 1;

public:
    FIELDS(ChangeAttackAnimationMul, value)
};
