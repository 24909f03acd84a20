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

class BTRunAwayAction : public ActionTask<RunAwayAction> {
public:
    void OnCreate() override { Wrap(Whoever(target), distanceFromRunAway); }

private:
    SharedObject target;
    float distanceFromRunAway = 5;

public:
    FIELDS(BTRunAwayAction, target, distanceFromRunAway)
};

class BTFollowOrAwayAction : public ActionTask<FollowOrAwayAction> {
public:
    void OnCreate() override { Wrap(Whoever(target), followDistance, awayDistance); }

private:
    SharedObject target;
    float followDistance = 8, awayDistance = 4;

public:
    FIELDS(BTFollowOrAwayAction, target, followDistance, awayDistance)
};
