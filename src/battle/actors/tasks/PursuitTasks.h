#pragma once

#include "battle/actors/actions/MovingActions.h"
#include "battle/actors/tasks/EnemyTask.h"

/// Walks after the target, until it is within the agent's stopping distance.
class BTFollowTargetAction : public WrappingTask<FollowTargetAction> {
public:
    void OnCreate() override { Wrap(ObjectIn(target)); }
    TaskStatus OnTick() override;

private:
    SharedObject target;

public:
    FIELDS(BTFollowTargetAction, target)
};

/// Walks backwards to keep `distance` from the target, and looks at it.
class BTMoonWalkAction : public EnemyTask {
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

/// Flees from the target. As in BTFollowOrAwayAction, the enemy reaches the place that it flees to before it chooses
/// another, or it would tremble between two.
class BTRunAwayAction : public WrappingTask<RunAwayAction> {
public:
    void OnCreate() override { Wrap(ObjectIn(target), distanceFromRunAway); }
    TaskStatus OnTick() override;

private:
    SharedObject target;
    float distanceFromRunAway = 5;

public:
    FIELDS(BTRunAwayAction, target, distanceFromRunAway)
};

class BTFollowOrAwayAction : public WrappingTask<FollowOrAwayAction> {
public:
    void OnCreate() override { Wrap(ObjectIn(target), followDistance, awayDistance); }
    void OnStart() override { Stop(); }
    TaskStatus OnTick() override;
    void OnEnd() override { Stop(); }  ///< leaves the agent free to walk for the next task

private:
    SharedObject target;
    float followDistance = 8, awayDistance = 4;

public:
    FIELDS(BTFollowOrAwayAction, target, followDistance, awayDistance)
};
