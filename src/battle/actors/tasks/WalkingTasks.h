#pragma once

#include "battle/actors/actions/MovingActions.h"
#include "battle/actors/tasks/EnemyTask.h"

/// Walks to the target or, without one, to `point`. With a high `speedMultiplier`, the enemy charges.
class BTWalkToTargetAction : public EnemyTask {
public:
    void Check() const override;
    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override;

private:
    SharedObject target;
    Shared<glm::vec3> point;  // the destination when there is no target
    float speedMultiplier = 1;
    float maxDestinationRadiusDeviation = 0;
    float addedSpeed = 0;
    glm::vec3 targetPosition{0};

public:
    FIELDS(BTWalkToTargetAction, target, point, speedMultiplier, maxDestinationRadiusDeviation)
};

/// Walks to the wall behind the target. With `lastLookOnPosition`, to the wall behind the point at which the enemy last
/// aimed; with `randomDirection`, from wall to wall.
class BTWalkToWall : public EnemyTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override { Stop(); }

private:
    glm::vec3 Way();

    SharedObject target;
    float minAngle = 0, maxAngle = 0;  // limits of a random angle, in degrees, that is added to the enemy's direction
    bool randomDirection = false, lastLookOnPosition = false;
    glm::vec3 lastDirection{0}, lastNormal{0};

public:
    FIELDS(BTWalkToWall, target, minAngle, maxAngle, randomDirection, lastLookOnPosition)
};

/// Walks straight ahead and bounces off walls, until the tree ends the task.
class BTAngleMovingAction : public ActionTask<AngleMovingAction> {
public:
    void OnCreate() override { Wrap(); }
    FIELDS(BTAngleMovingAction)
};

/// Walks past the target, at a random angle, to the wall behind it.
class BTAngleMoveToTargetAction : public EnemyTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override { Stop(); }

private:
    SharedObject target;
    float minAngle = 0, maxAngle = 0;

public:
    FIELDS(BTAngleMoveToTargetAction, target, minAngle, maxAngle)
};

/// Walks to a random place that the enemy can reach.
class BTRandomPositionAction : public ActionTask<RandomPositionAction> {
public:
    void OnCreate() override;

private:
    bool IsDone() const override;

    float minDistance = 0, maxDistance = 10;
    SharedObject target;
    float minNearDistance = 0;    // the least distance of the place from the target
    bool directMovement = false;  // true: only places that the enemy can reach in a straight line

public:
    FIELDS(BTRandomPositionAction, minDistance, maxDistance, target, minNearDistance, directMovement)
};

/// Walks one step towards the target, only in the directions of a grid: straight, diagonally or both.
class WalkWithFixedAngleToTarget : public EnemyTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override { Stop(); }

private:
    glm::vec3 NextCorner() const;
    float Heading(glm::vec3 way) const;

    SharedObject target;
    bool allowVerticalHorizontal = true, allowDiagonal = false;
    float stepDistance = 3;
    float maxWait = 3;  // in seconds; then the task ends, even if the enemy hasn't completed the step
    bool canNotFindTarget = false;
    double startedAt = 0;
    int ticks = 0;

public:
    FIELDS(WalkWithFixedAngleToTarget, target, allowVerticalHorizontal, allowDiagonal, stepDistance, maxWait)
};
