#pragma once

#include "battle/actors/actions/AttackAction.h"
#include "battle/actors/actions/SimpleActions.h"
#include "battle/actors/tasks/EnemyTask.h"
#include "engine/animation/Clip.h"
#include "settings/catalogue/Ability.h"

/// Attacks until the tree ends the task or, with `fireOnce`, once.
class BTAttackAction : public ActionTask<AttackAction> {
public:
    void OnCreate() override;
    void OnStart() override;
    void OnAbort() override;
    void OnEnd() override;

private:
    bool IsDone() const override { return fireOnce && !IsAttacking(); }

    bool fireOnce = false;
    std::shared_ptr<Ability> ability;          // the enemy's attack from now on
    std::shared_ptr<Clip> animationClip;       // replaces the attack's clip while the task runs
    std::string animationClipName = "Attack";  // the animation state whose clip is replaced
    float manualAttackActionDelay = -1;        // below 0: the animation's event says when
    SharedObject switchMarkerAttackSpawn;      // where the attack starts
    std::optional<ChangeAnimation> otherClip;

public:
    FIELDS(BTAttackAction, fireOnce, ability, animationClip, animationClipName, manualAttackActionDelay,
           switchMarkerAttackSpawn)
};

/// The enemy attacks every opponent that touches it.
class AttackOnCollisionAction : public EnemyTask {
public:
    TaskStatus OnTick() override { return TaskStatus::Running; }
    void OnTriggerEnter(Object&) override;
    FIELDS(AttackOnCollisionAction)
};

/// From now on its attack animations run `value` times as fast.
class ChangeAttackAnimationMul : public EnemyTask {
public:
    void OnStart() override;

private:
    float value = 1;

public:
    FIELDS(ChangeAttackAnimationMul, value)
};

/// For a behaviour tree on the hero: sets whether he shoots by himself. On an enemy it does nothing.
class BTSetAllowAttackAction : public TreeTask {
public:
    void OnStart() override;

private:
    Shared<bool> value;

public:
    FIELDS(BTSetAllowAttackAction, value)
};
