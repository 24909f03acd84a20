#pragma once

#include "battle/actors/actions/MovingActions.h"
#include "battle/actors/tasks/EnemyTask.h"

/// Walks after the target, until the distance is less than the agent's stopping distance.
class BTFollowTargetAction : public WrappingTask<FollowTargetAction> {
public:
    void OnCreate() override { Wrap(ObjectIn(target), ahead); }
    TaskStatus OnTick() override;

private:
    SharedObject target;
    float ahead = 0;  // above 0: the enemy cuts the target off, by walking to where it will be in so many seconds

public:
    FIELDS(BTFollowTargetAction, target, ahead)
};

/// Walks backwards to keep `distance` from the target, while looking at it.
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

/// Flees from the target. The enemy must reach the place it runs to before it chooses another one. Otherwise, it would
/// jitter between two places. BTFollowOrAwayAction does the same.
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
    void OnEnd() override { Stop(); }  ///< not Exit() of the action, after which the next task couldn't walk

private:
    SharedObject target;
    float followDistance = 8, awayDistance = 4;

public:
    FIELDS(BTFollowOrAwayAction, target, followDistance, awayDistance)
};
