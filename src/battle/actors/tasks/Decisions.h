#pragma once

#include "battle/actors/decisions/EnemyDecisions.h"
#include "battle/actors/tasks/EnemyTask.h"
#include "engine/world/Layers.h"

// The questions that an enemy's behaviour tree can ask.

class BTAgentCompleteDecision : public DecisionTask<AgentCompleteDecision> {
public:
    void OnCreate() override { Wrap(true); }
    FIELDS(BTAgentCompleteDecision)
};

class BTAttackCompleteDecision : public DecisionTask<AttackCompleteDecision> {
public:
    void OnCreate() override { Wrap(); }
    FIELDS(BTAttackCompleteDecision)
};

class BTCanSeeTargetDecision : public DecisionTask<CanSeeTargetDecision> {
public:
    void OnCreate() override { Wrap(ObjectIn(target), obstaclesLayerMask, povAngle, rayCheck); }

private:
    SharedObject target;
    float povAngle = 45;
    bool rayCheck = false;
    LayerMask obstaclesLayerMask{Layers::Mask({"LevelWall"})};

public:
    FIELDS(BTCanSeeTargetDecision, target, povAngle, rayCheck, obstaclesLayerMask)
};

class BTHealthDecision : public DecisionTask<HealthDecision> {
public:
    void OnCreate() override { Wrap(minHPPercent, maxHPPercent); }

private:
    float minHPPercent = 0, maxHPPercent = 100;

public:
    FIELDS(BTHealthDecision, minHPPercent, maxHPPercent)
};

class BTNearPositionDecision : public DecisionTask<NearTargetDecision> {
public:
    void OnCreate() override;

private:
    Shared<glm::vec3> target;
    float distance = 10;

public:
    FIELDS(BTNearPositionDecision, target, distance)
};

class BTNearTargetDecision : public DecisionTask<NearTargetDecision> {
public:
    void OnCreate() override;

private:
    SharedObject target;
    float distance = 10;

public:
    FIELDS(BTNearTargetDecision, target, distance)
};

/// Like BTNearTargetDecision, but `distance` can be a variable. It is read when the tree first runs.
class BTNearTargetDecision2 : public DecisionTask<NearTargetDecision> {
public:
    void OnCreate() override;

private:
    SharedObject target;
    Shared<float> distance = 10;

public:
    FIELDS(BTNearTargetDecision2, target, distance)
};

/// Whether the target is a living fighter.
class BTTargetExistDecision : public TreeTask {
public:
    TaskStatus OnTick() override;

private:
    SharedObject target;

public:
    FIELDS(BTTargetExistDecision, target)
};

/// Whether all enemies that this one summoned are dead or, with `isDie` false, all are alive.
class BTDieStatusInList : public TreeTask {
public:
    TaskStatus OnTick() override;

private:
    SharedObjects spawnedEnemy;
    bool isDie = false;

public:
    FIELDS(BTDieStatusInList, spawnedEnemy, isDie)
};

/// Whether fewer than `count` of the enemies that this one summoned are alive.
class CountAliveEnemiesLtThen : public TreeTask {
public:
    TaskStatus OnTick() override;

private:
    SharedObjects spawnedEnemy;
    Shared<int> count;

public:
    FIELDS(CountAliveEnemiesLtThen, spawnedEnemy, count)
};

/// Waits for `duration` seconds.
class BDTimerDecision : public WrappingTask<TimerDecision> {
public:
    void OnStart() override { rule.emplace(*duration).Enter(); }
    TaskStatus OnTick() override { return DoneWhen(rule->Decide()); }

protected:
    Shared<float> duration;

public:
    FIELDS(BDTimerDecision, duration)
};

/// Waits for the time between two attacks of the enemy, as it was when the tree first ran.
class BTTimerAttackCooldown : public BDTimerDecision {
public:
    void OnCreate() override;
    FIELDS(BTTimerAttackCooldown)
};
