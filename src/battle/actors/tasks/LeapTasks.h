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
    /// How far from the section's far wall it lands at least. Otherwise, a tall enemy would cover the wall and what the
    /// screen shows above it.
    float headroom = 0;

public:
    FIELDS_WITH_BASE(JumpTask, LeapTask, maxHeight, jumpSpeed, landingMark, headroom)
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
    /// How far behind the target it aims, as seen on the screen. So a tall enemy lands where its body doesn't cover the
    /// hero.
    float behind = 0;

public:
    FIELDS_WITH_BASE(BTJumpToTargetAction, JumpTask, target, behind)
};

/// Jumps in a given direction, even if the enemy can't walk, and crushes the lesser enemies where it lands. When all
/// parts of a boss jump, they keep their formation. After a jump that was interrupted, for example by a stun, the next
/// one leads to the same place, not farther.
class BTJumpAsideAction : public JumpTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;

private:
    void OnLanded() const override;
    glm::vec3 way{0};
    /// How far from the middle line of the section it lands at most. So a wide boss makes room to walk round him.
    float maxFromMiddle = 100;
    std::optional<glm::vec3> destination;  // until the task has succeeded

public:
    FIELDS_WITH_BASE(BTJumpAsideAction, JumpTask, way, maxFromMiddle)
};

/// Jumps backwards, as from a wall against which the enemy has run. So the way along that wall is free again.
class BTReboundAction : public JumpTask {
public:
    void OnStart() override;

private:
    float distance = 3;

public:
    FIELDS_WITH_BASE(BTReboundAction, JumpTask, distance)
};

/// Jumps back to the far half of the section, and to the side where the target isn't. So what lies ready in the middle
/// is again between a boss and the hero, who has room to push it. A boss who is still there stays in its place.
class BTJumpHomeAction : public JumpTask {
public:
    void OnStart() override;

private:
    float beyondCentre = 4;  ///< how far beyond the section's centre it lands
    float aside = 1.5f;      ///< how far from the middle line it lands

public:
    FIELDS_WITH_BASE(BTJumpHomeAction, JumpTask, beyondCentre, aside)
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
