#pragma once

#include "battle/actors/actions/MovingActions.h"
#include "battle/actors/tasks/EnemyTask.h"

/// After the target, until it is within reach.
class BTFollowTargetAction : public WrappingTask<FollowTargetAction> {
public:
    void OnCreate() override { Wrap(Whoever(target)); }
    TaskStatus OnTick() override;

private:
    SharedObject target;

public:
    FIELDS(BTFollowTargetAction, target)
};

/// Walks backwards, so that the target stays so far away and in sight.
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

/// In this task and the next, one who flees first gets where it wanted to, so that it doesn't tremble between two ways.
class BTRunAwayAction : public WrappingTask<RunAwayAction> {
public:
    void OnCreate() override { Wrap(Whoever(target), distanceFromRunAway); }
    TaskStatus OnTick() override;

private:
    SharedObject target;
    float distanceFromRunAway = 5;

public:
    FIELDS(BTRunAwayAction, target, distanceFromRunAway)
};

class BTFollowOrAwayAction : public WrappingTask<FollowOrAwayAction> {
public:
    void OnCreate() override { Wrap(Whoever(target), followDistance, awayDistance); }
    void OnStart() override { Stop(); }
    TaskStatus OnTick() override;
    void OnEnd() override { Stop(); }  ///< the next task finds its legs free

private:
    SharedObject target;
    float followDistance = 8, awayDistance = 4;

public:
    FIELDS(BTFollowOrAwayAction, target, followDistance, awayDistance)
};
