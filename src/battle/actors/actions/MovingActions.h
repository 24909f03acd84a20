#pragma once

#include "battle/actors/actions/BaseAction.h"

/// Walks straight ahead, and bounces off walls and other enemies like a ball.
class AngleMovingAction : public EnemyAction {
public:
    void Enter() override;
    void Execute() override;

private:
    void Bounce();
    glm::vec3 direction{0};
};

/// Walks to a random place that the enemy can reach.
class RandomPositionAction : public EnemyAction {
public:
    /// The place is at least `minNearDistance` away from the target. With `directMovement`, no wall stands
    /// between the enemy and the place.
    RandomPositionAction(TargetSource target, bool directMovement, float maxDistance, float minDistance,
                         float minNearDistance, int layerAgentMask)
        : target(std::move(target)),
          directMovement(directMovement),
          maxDistance(maxDistance),
          minDistance(minDistance),
          minNearDistance(minNearDistance),
          layerAgentMask(layerAgentMask) {}
    void Enter() override;
    void Exit() override { Stop(); }
    void Execute() override;

private:
    bool IsGoodPlace(glm::vec3) const;

    TargetSource target;
    bool directMovement;
    float maxDistance, minDistance, minNearDistance;
    int layerAgentMask;
    glm::vec3 position{0};
};

/// Turns the enemy, or `part` of it, until it faces `offset` degrees beside the target, and aims its attacks where it
/// looks.
class WatchToTargetAction : public EnemyAction {
public:
    WatchToTargetAction(TargetSource target, float rotationSpeed, float offset, Ref<Object> part = {})
        : target(std::move(target)), rotationSpeed(rotationSpeed), offset(offset), part(part) {}
    void Execute() override;

private:
    TargetSource target;
    float rotationSpeed, offset;
    Ref<Object> part;
};

/// Walks after the target. Within `meleeRange`, the enemy also turns to the target and aims at it.
class FollowTargetAction : public EnemyAction {
public:
    explicit FollowTargetAction(TargetSource target) : target(std::move(target)) {}
    void Execute() override;

private:
    static constexpr float meleeRange = 3, rotationSpeed = 10;

    TargetSource target;
};

/// Flees while the target is nearer than `distanceFromRunAway`. If the enemy is close to a wall or to the target, it
/// doesn't run straight away from the target, but to a wall far from it.
class RunAwayAction : public EnemyAction {
public:
    RunAwayAction(TargetSource target, float distanceFromRunAway)
        : target(std::move(target)), distanceFromRunAway(distanceFromRunAway) {}
    void Execute() override;
    /// Tries 16 directions, and runs to the wall that is farthest from the target.
    void RunAwayIfClosestEdge();

private:
    void RunToFarthestWall(glm::vec3 from, const std::function<glm::vec3(int)>& way);
    void RunTo(glm::vec3 wanted);

    TargetSource target;
    float distanceFromRunAway;
};

/// Follows a target that is far away, flees from one that is near, and in between stands still and watches it.
class FollowOrAwayAction : public EnemyAction {
public:
    FollowOrAwayAction(TargetSource target, float followDistance, float awayDistance)
        : followTargetAction(target),
          runAwayAction(target, awayDistance),
          watchToTargetAction(target, 20, 0),
          target(target),
          followDistance(followDistance),
          awayDistance(awayDistance) {}
    void Initialize(Component& owner) override;
    void Enter() override;
    void Exit() override;  ///< the agent stays stopped until SetStopped(false) is called
    void Execute() override;

private:
    FollowTargetAction followTargetAction;
    RunAwayAction runAwayAction;
    WatchToTargetAction watchToTargetAction;
    TargetSource target;
    float followDistance, awayDistance;
};
