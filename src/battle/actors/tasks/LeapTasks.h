#pragma once

#include "battle/actors/tasks/EnemyTask.h"
#include "engine/world/Template.h"

/// Gets somewhere without walking. Once begun it goes on when the task is interrupted, and ends only with the enemy's
/// death. One who can't move, or finds no ground to go to, stays where it is.
class LeapTask : public EnemyTask {
public:
    TaskStatus OnTick() override { return DoneWhen(isComplete); }

protected:
    bool IsUnderWay() const { return leap && !leap->IsOver(); }
    bool IsHeld() const;
    void Begin(Routine);
    void Refuse(float seconds) { Begin(Pause(seconds)); }
    void Arrive(glm::vec3 place) const;

    float minDistance = 0, maxDistance = 0;
    bool isComplete = false;

private:
    static Routine Pause(float seconds);
    Routine Complete(Routine);
    RoutineHandle leap;

public:
    FIELDS(LeapTask, minDistance, maxDistance)
};

/// An arc, over whatever stands between.
class JumpTask : public LeapTask {
public:
    void Check() const override;

protected:
    Routine Jump(glm::vec3 destination);
    virtual float Pace() const { return jumpSpeed; }
    virtual void OnLanded() const {}

    float maxHeight = 10;
    float jumpSpeed = 1;                    ///< jumps a second
    std::shared_ptr<Template> landingMark;  ///< shows where it will come down

public:
    FIELDS_WITH_BASE(JumpTask, LeapTask, maxHeight, jumpSpeed, landingMark)
};

/// To some place that it could walk to; the faster it strikes, the faster it flies.
class BTJumpRandomAction : public JumpTask {
public:
    void OnStart() override;
    FIELDS_WITH_BASE(BTJumpRandomAction, JumpTask)

private:
    float Pace() const override;
};

/// At the target, and no further than up to it.
class BTJumpToTargetAction : public JumpTask {
public:
    void OnStart() override;

private:
    void OnLanded() const override;
    SharedObject target;

public:
    FIELDS_WITH_BASE(BTJumpToTargetAction, JumpTask, target)
};

/// Vanishes, and is somewhere else. For half a second nobody aims at it there.
class BTTeleportationMoveAction : public LeapTask {
public:
    enum class TargetType {
        Random,
        Point,
        AngleToTarget,  ///< the wall behind the target, at some angle
        Player          ///< around the target
    };
    void OnStart() override;

private:
    /// Zero: there is no ground. Nothing: no wall stands that way.
    std::optional<glm::vec3> Destination() const;
    glm::vec3 AroundTarget() const;
    Routine Teleport(glm::vec3 destination);
    void ShowEffect();

    TargetType targetType = TargetType::Random;
    Shared<glm::vec3> point;
    float clipDuration = 0;  // of its vanishing
    std::shared_ptr<Template> prefFX;
    glm::vec3 fxOffset{0};
    SharedObject target;
    float minAngle = 0, maxAngle = 0;
    bool muteStartTeleportAnim = false, notWaitAnim = false;

public:
    FIELDS_WITH_BASE(BTTeleportationMoveAction, LeapTask, targetType, point, clipDuration, prefFX, fxOffset, target,
                     minAngle, maxAngle, muteStartTeleportAnim, notWaitAnim)
};
NAMES(BTTeleportationMoveAction::TargetType, Random, Point, AngleToTarget, Player)
