#pragma once

#include "battle/actors/actions/AttackAction.h"
#include "battle/actors/actions/SimpleActions.h"
#include "battle/actors/tasks/EnemyTask.h"
#include "engine/animation/Clip.h"
#include "settings/catalogue/Ability.h"

/// Strikes for as long as the tree lets it, or once.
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
    std::shared_ptr<Clip> animationClip;       // this time it moves like that...
    std::string animationClipName = "Attack";  // ...instead of in this state
    float manualAttackActionDelay = -1;        // below 0: the motion says when
    SharedObject switchMarkerAttackSpawn;      // the attack begins there
    std::optional<ChangeAnimation> otherClip;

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

/// In a tree on the hero: whether he shoots by himself. On an enemy it does nothing.
class BTSetAllowAttackAction : public TreeTask {
public:
    void OnStart() override;

private:
    Shared<bool> value;

public:
    FIELDS(BTSetAllowAttackAction, value)
};
