/*
 * Answers yes-or-no questions about an enemy, mostly through Tell(), which calls OnSuccess or
 * OnFail before the answer is returned. Decisions built on EnemyDecision need Initialize() first,
 * because it takes the enemy's components. NotInAttack and SequenceDecision own other decisions
 * and pass Initialize(), Enter() and Exit() on to them.
 */
#include "battle/actors/decisions/EnemyDecisions.h"

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "core/tools/AITools.h"
#include "core/tools/Common.h"
#include "engine/base/Time.h"

bool AgentCompleteDecision::Decide() {
    return Tell(AITools::IsAgentOnDestination(Agent(), ignoreRemainDistance));
}

bool SpawnCompleteDecision::Decide() {
    return Tell(!Animation() || !Animation()->InSpawn);
}

bool CanSeeTargetDecision::Decide() {
    auto* seen = target();
    if (!AITools::IsSeeTarget(Body(), seen, povAngle)) return Tell(false);
    return Tell(!rayCheck || !AITools::FindBetween(Position(), seen->Position(), obstaclesLayerMask.bits));
}

bool HealthDecision::Decide() {
    float left = 100 - Common::PercentChange(Self().hp.InitialValue, Self().hp.Value());
    // Both bounds belong to the range, so at exactly 50 percent a range 0 to 50 and a range 50 to
    // 100 both say yes.
    return Tell(left >= minHPPercent && left <= maxHPPercent);
}

bool NearTargetDecision::Decide() {
    auto place = target();
    // Squares are compared, which saves a root. With `sqrDistance` 9, a target 2 units away gives
    // 4 and is near; one exactly 3 units away isn't.
    return Tell(place && glm::dot(*place - Position(), *place - Position()) < sqrDistance);
}

void NotInAttack::Initialize(Component& owner) {
    EnemyDecision::Initialize(owner);
    chainDecision->Initialize(owner);
}

bool NotInAttack::Decide() {
    // Tell() isn't used here, so it is the listeners of `chainDecision` that hear an answer, and
    // none do during an attack.
    if (IsAttacking()) return false;
    chainDecision->Decide();
    return true;
}

SequenceDecision& SequenceDecision::AddDecision(std::unique_ptr<BaseDecision> decision) {
    decisions.push_back(std::move(decision));
    return *this;
}

void SequenceDecision::Initialize(Component& owner) {
    for (auto& decision : decisions) decision->Initialize(owner);
}

void SequenceDecision::Enter() {
    for (auto& decision : decisions) decision->Enter();
}

void SequenceDecision::Exit() {
    for (auto& decision : decisions) decision->Exit();
}

bool SequenceDecision::Decide() {
    // An empty sequence is true. Decisions after the first false one aren't asked, so their
    // listeners stay silent.
    return Tell(std::ranges::all_of(decisions, [](auto& decision) { return decision->Decide(); }));
}

void TimerDecision::StartTimer() {
    startedAt = Engine::Time().Game();
}

bool TimerDecision::Decide() {
    // A timer that isn't started says no. Starting it again counts from zero.
    return Tell(startedAt && Engine::Time().Game() - *startedAt >= duration);
}
