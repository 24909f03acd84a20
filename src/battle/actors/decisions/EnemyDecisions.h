#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "battle/actors/decisions/BaseDecision.h"
#include "battle/actors/enemies/EnemyParts.h"
#include "engine/world/LayerMask.h"

/// A question that needs the fighter's parts.
class EnemyDecision : public BaseDecision, protected EnemyParts {
public:
    void Initialize(Component& owner) override { TakeParts(owner); }
};

/// Its walk is over.
class AgentCompleteDecision : public EnemyDecision {
public:
    explicit AgentCompleteDecision(bool ignoreRemainDistance) : ignoreRemainDistance(ignoreRemainDistance) {}
    bool Decide() override;

private:
    bool ignoreRemainDistance;
};

/// No blow of its own is under way.
class AttackCompleteDecision : public EnemyDecision {
public:
    bool Decide() override { return Tell(!IsAttacking()); }
};

class SpawnCompleteDecision : public EnemyDecision {
public:
    bool Decide() override;
};

/// The target lies within so many degrees of where it looks and, with `rayCheck`, no obstacle stands between.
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

/// What is left of its health, in whole percents.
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

/// Asks another question unless it attacks, and says whether it has asked.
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

/// All of them hold; after the first that doesn't, none is asked.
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

/// So many seconds of the game have passed since it was entered.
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
