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
    std::shared_ptr<Ability> ability;          // replaces the enemy's attack, also after this task
    std::shared_ptr<Clip> animationClip;       // replaces the clip of the attack while the task runs
    std::string animationClipName = "Attack";  // the animation state whose clip is replaced
    float manualAttackActionDelay = -1;        // seconds until the attack hits; below 0: the animation's event decides
    SharedObject switchMarkerAttackSpawn;      // where the attack starts; if empty, at the enemy
    std::optional<ChangeAnimation> otherClip;

public:
    FIELDS(BTAttackAction, fireOnce, ability, animationClip, animationClipName, manualAttackActionDelay,
           switchMarkerAttackSpawn)
};

/// While this task runs, the enemy attacks every opponent that touches it.
class AttackOnCollisionAction : public EnemyTask {
public:
    TaskStatus OnTick() override { return TaskStatus::Running; }
    void OnTriggerEnter(Object&) override;
    FIELDS(AttackOnCollisionAction)
};

/// From now on, the enemy's attack animations run `value` times as fast.
class ChangeAttackAnimationMul : public EnemyTask {
public:
    void OnStart() override;

private:
    float value = 1;

public:
    FIELDS(ChangeAttackAnimationMul, value)
};

/// Sets whether the hero shoots by himself, in a behaviour tree on the hero. On an enemy it does nothing.
class BTSetAllowAttackAction : public TreeTask {
public:
    void OnStart() override;

private:
    Shared<bool> value;

public:
    FIELDS(BTSetAllowAttackAction, value)
};
