#pragma once

#include "battle/actors/actions/BaseAction.h"

/// Straight ahead, and off every wall like a ball.
class AngleMovingAction : public EnemyAction {
public:
    void Enter() override;
    void Execute() override;

private:
    void Bounce();
    glm::vec3 direction{0};
};

/// To some place that it can reach.
class RandomPositionAction : public EnemyAction {
public:
    /// It keeps `minNearDistance` from the target; with `directMovement` it goes only where a straight line leads.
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

/// Turns the enemy, or a part of it, to so many degrees beside the target, and aims where that looks.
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

/// After the target; near it, it keeps its eyes on it.
class FollowTargetAction : public EnemyAction {
public:
    explicit FollowTargetAction(TargetSource target) : target(std::move(target)) {}
    void Execute() override;

private:
    static constexpr float meleeRange = 3, rotationSpeed = 10;
    TargetSource target;
};

/// Flees while the target is too near, and rather into the open than along a wall.
class RunAwayAction : public EnemyAction {
public:
    RunAwayAction(TargetSource target, float distanceFromRunAway)
        : target(std::move(target)), distanceFromRunAway(distanceFromRunAway) {}
    void Execute() override;
    /// To the wall that is farthest from the target, of sixteen ways all round.
    void RunAwayIfClosestEdge();

private:
    void RunToFarthestWall(glm::vec3 from, const std::function<glm::vec3(int)>& way);
    void RunTo(glm::vec3 wanted);

    TargetSource target;
    float distanceFromRunAway;
};

/// Follows from afar, flees from near, and in between stands and watches.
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
    void Exit() override;  ///< it stands until somebody lets its agent go
    void Execute() override;

private:
    FollowTargetAction followTargetAction;
    RunAwayAction runAwayAction;
    WatchToTargetAction watchToTargetAction;
    TargetSource target;
    float followDistance, awayDistance;
};
