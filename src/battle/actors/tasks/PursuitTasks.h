#pragma once

#include "battle/actors/tasks/EnemyTask.h"

/// What those who chase and those who flee can do.
class PursuitTask : public EnemyTask {
protected:
    void Follow(const Object& target);
    void Watch(const Object& target, float rotationSpeed);
    void Flee(const Object& target);
};

/// After the target, until it is within reach; near it, it keeps its eyes on it.
class BTFollowTargetAction : public PursuitTask {
public:
    TaskStatus OnTick() override;

private:
    SharedObject target;

public:
    FIELDS(BTFollowTargetAction, target)
};

/// Walks backwards, so that the target stays so far away and in sight.
class BTMoonWalkAction : public PursuitTask {
public:
    void OnCreate() override;
    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override;

private:
    void StepBack(float apart);
    SharedObject target;
    Shared<float> duration, distance = 5;
    glm::vec3 targetPosition{0};
    double startTime = 0;
    float angularSpeed = 0;

public:
    FIELDS(BTMoonWalkAction, target, duration, distance)
};

/// Flees while the target is too near, and rather into the open than along a wall.
class RunAwayAction : public PursuitTask {
public:
    TaskStatus OnTick() override;

private:
    SharedObject target;
    float distanceFromRunAway = 5;

public:
    FIELDS(RunAwayAction, target, distanceFromRunAway)
};

/// Follows from afar, flees from near, and in between stands and watches.
class FollowOrAwayAction : public PursuitTask {
public:
    TaskStatus OnTick() override;
    void OnEnd() override { Stop(); }

private:
    SharedObject target;
    float followDistance = 8, awayDistance = 4;

public:
    FIELDS(FollowOrAwayAction, target, followDistance, awayDistance)
};
