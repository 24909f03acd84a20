#pragma once

#include "battle/actors/actions/MovingActions.h"
#include "battle/actors/tasks/EnemyTask.h"

/// To the target, or to a point, and at another speed if wanted: a charge.
class BTWalkToTargetAction : public EnemyTask {
public:
    void Check() const override;
    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override;

private:
    SharedObject target;
    Shared<glm::vec3> point;  // when there is no target
    float speedMultiplier = 1;
    float maxDestinationRadiusDeviation = 0;
    float addedSpeed = 0;
    glm::vec3 targetPosition{0};

public:
    FIELDS(BTWalkToTargetAction, target, point, speedMultiplier, maxDestinationRadiusDeviation)
};

/// To the wall behind the target, or wherever it aimed last, or from wall to wall.
class BTWalkToWall : public EnemyTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override { Stop(); }

private:
    glm::vec3 Way();

    SharedObject target;
    float minAngle = 0, maxAngle = 0;  // off that way
    bool randomDirection = false, lastLookOnPosition = false;
    glm::vec3 lastDirection{0}, lastNormal{0};

public:
    FIELDS(BTWalkToWall, target, minAngle, maxAngle, randomDirection, lastLookOnPosition)
};

/// Bounces about for as long as the tree lets it.
class BTAngleMovingAction : public ActionTask<AngleMovingAction> {
public:
    void OnCreate() override { Wrap(); }
    FIELDS(BTAngleMovingAction)
};

/// Past the target, at some angle, to the wall behind it.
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

/// To some place that it can reach.
class BTRandomPositionAction : public ActionTask<RandomPositionAction> {
public:
    void OnCreate() override;

private:
    bool IsDone() const override;

    float minDistance = 0, maxDistance = 10;
    SharedObject target;
    float minNearDistance = 0;    // it keeps so far from the target
    bool directMovement = false;  // only where it can walk in a straight line

public:
    FIELDS(BTRandomPositionAction, minDistance, maxDistance, target, minNearDistance, directMovement)
};

/// One step nearer to the target, along the lines of a board.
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
    float maxWait = 3;  // seconds for one step
    bool canNotFindTarget = false;
    double startedAt = 0;
    int ticks = 0;

public:
    FIELDS(WalkWithFixedAngleToTarget, target, allowVerticalHorizontal, allowDiagonal, stepDistance, maxWait)
};
