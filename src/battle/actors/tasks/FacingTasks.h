#pragma once

#include "battle/actors/actions/MovingActions.h"
#include "battle/actors/tasks/EnemyTask.h"

/// Turns the enemy in the direction in which it walks, for `duration` seconds or, at 0, until the tree ends the task.
class BTWatchProgradeAction : public EnemyTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;

private:
    float duration = 0, rotationSpeed = 10;
    glm::vec3 lastPosition{0};

public:
    FIELDS(BTWatchProgradeAction, duration, rotationSpeed)
};

/// Turns the enemy to the target and aims at it, for `duration` seconds or, at 0, until the tree ends the task.
class BTWatchToTargetAction : public ActionTask<WatchToTargetAction> {
public:
    void OnCreate() override;
    void OnStart() override;

private:
    bool IsDone() const override { return duration > 0 && durationComplete; }
    Object* Seen() const;

    float duration = 0, rotationSpeed = 10;
    float offset = 0;  // how far beside the target the enemy looks, in degrees
    SharedObject target;
    SharedObject ownerTransform;  // the part of the enemy that turns; if empty, the whole enemy

public:
    FIELDS(BTWatchToTargetAction, duration, rotationSpeed, offset, target, ownerTransform)
};

/// Spins the enemy, which aims in the direction where it looks.
class BTRotationAction : public EnemyTask {
public:
    void OnStart() override { StartTimer(timeToRotate); }
    TaskStatus OnTick() override;

private:
    float timeToRotate = 2, angleToRotate = 360;

public:
    FIELDS(BTRotationAction, timeToRotate, angleToRotate)
};

/// Turns the enemy to one of `angles`, chosen at random. An angle of 0 faces the bottom of the screen.
class BTSetRandomRotation : public EnemyTask {
public:
    void OnStart() override;

private:
    std::vector<float> angles;

public:
    FIELDS(BTSetRandomRotation, angles)
};

/// Turns a part of the enemy to the target or, without one, to `targetRotation`.
class RotateTowardsPart : public EnemyTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override;

private:
    glm::quat Goal() const;

    SharedObject source, target;
    Shared<glm::vec3> targetRotation;
    // In degrees: the task ends when the part has to turn by less than the first; in one frame it turns by at most the
    // second.
    Shared<float> rotationEpsilon = 0.5f, maxLookAtRotationDelta = 1;
    Shared<bool> onlyY;
    bool usePhysics2D = false;  // true: the part turns around the z axis, as in a flat scene

public:
    FIELDS(RotateTowardsPart, source, target, targetRotation, rotationEpsilon, maxLookAtRotationDelta, onlyY,
           usePhysics2D)
};
