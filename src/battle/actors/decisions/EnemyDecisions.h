#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "battle/actors/decisions/BaseDecision.h"
#include "battle/actors/enemies/EnemyParts.h"
#include "engine/world/LayerMask.h"

/// A decision that uses the components of an enemy.
class EnemyDecision : public BaseDecision, protected EnemyParts {
public:
    void Initialize(Component& owner) override { TakeParts(owner); }
};

/// Whether the enemy has reached the end of its path.
class AgentCompleteDecision : public EnemyDecision {
public:
    explicit AgentCompleteDecision(bool ignoreRemainDistance) : ignoreRemainDistance(ignoreRemainDistance) {}
    bool Decide() override;

private:
    bool ignoreRemainDistance;
};

/// Whether the enemy isn't attacking at the moment.
class AttackCompleteDecision : public EnemyDecision {
public:
    bool Decide() override { return Tell(!IsAttacking()); }
};

class SpawnCompleteDecision : public EnemyDecision {
public:
    bool Decide() override;
};

/// Whether the target is at most `povAngle` degrees off the enemy's line of sight and, with `rayCheck`, no obstacle
/// stands between them.
class CanSeeTargetDecision : public EnemyDecision {
public:
    CanSeeTargetDecision(TargetSource target, LayerMask obstaclesLayerMask, float povAngle, bool rayCheck)
        : target(std::move(target)), povAngle(povAngle), rayCheck(rayCheck), obstaclesLayerMask(obstaclesLayerMask) {}
    bool Decide() override;

private:
    TargetSource target;
    float povAngle;
    bool rayCheck;
    LayerMask obstaclesLayerMask;
};

/// Whether the enemy's health is between `minHPPercent` and `maxHPPercent`, in percent of the full health.
class HealthDecision : public EnemyDecision {
public:
    HealthDecision(float minHPPercent, float maxHPPercent) : minHPPercent(minHPPercent), maxHPPercent(maxHPPercent) {}
    bool Decide() override;

private:
    float minHPPercent, maxHPPercent;
};

class NearTargetDecision : public EnemyDecision {
public:
    using Place = std::function<std::optional<glm::vec3>()>;
    NearTargetDecision(Place target, float sqrDistance) : target(std::move(target)), sqrDistance(sqrDistance) {}
    bool Decide() override;

private:
    Place target;
    float sqrDistance;
};

/// Asks `chainDecision` unless the enemy is attacking. Returns whether it asked, not what `chainDecision` answered.
class NotInAttack : public EnemyDecision {
public:
    explicit NotInAttack(std::unique_ptr<BaseDecision> decision) : chainDecision(std::move(decision)) {}
    void Initialize(Component& owner) override;
    void Enter() override { chainDecision->Enter(); }
    void Exit() override { chainDecision->Exit(); }
    bool Decide() override;

private:
    std::unique_ptr<BaseDecision> chainDecision;
};

/// Whether all decisions are true. They are asked in order, until one is false.
class SequenceDecision : public BaseDecision {
public:
    SequenceDecision& AddDecision(std::unique_ptr<BaseDecision>);
    void Initialize(Component& owner) override;
    void Enter() override;
    void Exit() override;
    bool Decide() override;

private:
    std::vector<std::unique_ptr<BaseDecision>> decisions;
};

/// Whether `duration` seconds of game time have passed since Enter().
class TimerDecision : public BaseDecision {
public:
    explicit TimerDecision(float duration) : duration(duration) {}
    void Enter() override { StartTimer(); }
    void Exit() override { startedAt.reset(); }
    bool Decide() override;
    void StartTimer();

private:
    float duration;
    std::optional<double> startedAt;
};
