#pragma once

#include "battle/actors/actions/MovingActions.h"
#include "battle/actors/tasks/EnemyTask.h"

/// Walks after the target, until the distance is less than the agent's stopping distance.
class BTFollowTargetAction : public WrappingTask<FollowTargetAction> {
public:
    void OnCreate() override { Wrap(ObjectIn(target)); }
    TaskStatus OnTick() override;

private:
    SharedObject target;

public:
    FIELDS(BTFollowTargetAction, target)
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
