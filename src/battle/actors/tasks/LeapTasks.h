#pragma once

#include "battle/actors/tasks/EnemyTask.h"
#include "engine/world/Template.h"

/// The base of tasks that move an enemy without walking. When the task is interrupted, the enemy still completes its
/// jump or teleport; only its death ends that. An enemy that can't move, or finds no place to go to, stays where it is.
class LeapTask : public EnemyTask {
public:
    TaskStatus OnTick() override { return DoneWhen(isComplete); }

protected:
    bool IsUnderWay() const { return leap && !leap->IsOver(); }
    bool IsHeld() const;
    void Begin(Routine);
    void StayInPlace(float seconds) { Begin(Pause(seconds)); }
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

/// Jumps in an arc, over any obstacles.
class JumpTask : public LeapTask {
public:
    void Check() const override;

protected:
    Routine Jump(glm::vec3 destination);
    virtual float Pace() const { return jumpSpeed; }
    virtual void OnLanded() const {}

    float maxHeight = 10;
    float jumpSpeed = 1;                    ///< jumps per second
    std::shared_ptr<Template> landingMark;  ///< shows where the enemy will land

public:
    FIELDS_WITH_BASE(JumpTask, LeapTask, maxHeight, jumpSpeed, landingMark)
};

/// Jumps to a random place that the enemy could also walk to. The higher its attack speed, the faster it jumps.
class BTJumpRandomAction : public JumpTask {
public:
    void OnStart() override;
    FIELDS_WITH_BASE(BTJumpRandomAction, JumpTask)

private:
    float Pace() const override;
};

/// Jumps towards the target, but not beyond it.
class BTJumpToTargetAction : public JumpTask {
public:
    void OnStart() override;

private:
    void OnLanded() const override;
    SharedObject target;

public:
    FIELDS_WITH_BASE(BTJumpToTargetAction, JumpTask, target)
};

/// Teleports the enemy. For half a second after that, nobody can aim at it.
class BTTeleportationMoveAction : public LeapTask {
public:
    enum class TargetType {
        Random,
        Point,
        AngleToTarget,  ///< to the first wall or enemy in the direction of the target, give or take a random angle
        Player          ///< to a place around the target
    };
    void OnStart() override;

private:
    /// Returns zero when there is no ground to go to, so that the enemy stays in its place. Returns nothing when
    /// AngleToTarget finds neither a wall nor an enemy.
    std::optional<glm::vec3> Destination() const;
    glm::vec3 AroundTarget() const;
    Routine Teleport(glm::vec3 destination);
    void ShowEffect();

    TargetType targetType = TargetType::Random;
    Shared<glm::vec3> point;
    float clipDuration = 0;  // duration of the animation in which the enemy disappears, in seconds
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
