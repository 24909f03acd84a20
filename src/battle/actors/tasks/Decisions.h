#pragma once

#include "battle/actors/tasks/EnemyTask.h"

// The questions that an enemy's tree asks.

/// Its walk is over.
class BTAgentCompleteDecision : public EnemyTask {
public:
    TaskStatus OnTick() override;
    FIELDS(BTAgentCompleteDecision)
};

/// No blow of its own is under way.
class BTAttackCompleteDecision : public EnemyTask {
public:
    TaskStatus OnTick() override;
    FIELDS(BTAttackCompleteDecision)
};

/// The target lies within so many degrees of where it looks and, with `rayCheck`, no wall stands between.
class BTCanSeeTargetDecision : public EnemyTask {
public:
    TaskStatus OnTick() override;

private:
    SharedObject target;
    float povAngle = 45;
    bool rayCheck = false;
    std::vector<std::string> obstacles{"LevelWall"};  // layers

public:
    FIELDS(BTCanSeeTargetDecision, target, povAngle, rayCheck, obstacles)
};

/// What is left of its health, in percent.
class BTHealthDecision : public EnemyTask {
public:
    TaskStatus OnTick() override;

private:
    float minHPPercent = 0, maxHPPercent = 100;

public:
    FIELDS(BTHealthDecision, minHPPercent, maxHPPercent)
};

class BTNearPositionDecision : public EnemyTask {
public:
    TaskStatus OnTick() override;

private:
    Shared<glm::vec3> target;
    float distance = 10;

public:
    FIELDS(BTNearPositionDecision, target, distance)
};

class BTNearTargetDecision : public EnemyTask {
public:
    TaskStatus OnTick() override;

private:
    SharedObject target;
    Shared<float> distance = 10;

public:
    FIELDS(BTNearTargetDecision, target, distance)
};

/// The target is a fighter who lives.
class BTTargetExistDecision : public EnemyTask {
public:
    TaskStatus OnTick() override;

private:
    SharedObject target;

public:
    FIELDS(BTTargetExistDecision, target)
};

/// All whom it called are dead, or all are alive.
class BTDieStatusInList : public EnemyTask {
public:
    TaskStatus OnTick() override;

private:
    SharedObjects spawnedEnemy;
    bool isDie = false;

public:
    FIELDS(BTDieStatusInList, spawnedEnemy, isDie)
};

/// Fewer than so many of those whom it called are alive.
class CountAliveEnemiesLtThen : public EnemyTask {
public:
    TaskStatus OnTick() override;

private:
    SharedObjects spawnedEnemy;
    Shared<int> count;

public:
    FIELDS(CountAliveEnemiesLtThen, spawnedEnemy, count)
};

/// Waits so many seconds.
class BDTimerDecision : public EnemyTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;

protected:
    Shared<float> duration;

private:
    double startedAt = 0;

public:
    FIELDS(BDTimerDecision, duration)
};

/// Waits as long as its attacks lie apart.
class BTTimerAttackCooldown : public BDTimerDecision {
public:
    void OnStart() override;
    FIELDS(BTTimerAttackCooldown)
};
