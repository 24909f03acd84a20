#include "battle/actors/tasks/Decisions.h"

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "core/tools/AITools.h"
#include "core/tools/Common.h"
#include "engine/base/Time.h"
#include "engine/world/Layers.h"

TaskStatus BTAgentCompleteDecision::OnTick() {
    return Answer(AITools::IsAgentOnDestination(Agent(), true));
}

TaskStatus BTAttackCompleteDecision::OnTick() {
    return Answer(!Owner().Find<EnemyAnimationController>()->InAttack());
}

TaskStatus BTCanSeeTargetDecision::OnTick() {
    if (!AITools::IsSeeTarget(Owner(), target->Get(), povAngle)) return TaskStatus::Failure;
    if (!rayCheck) return TaskStatus::Success;
    unsigned layers = 0;
    for (auto& name : obstacles) layers |= Layers::Mask({name});
    return Answer(!AITools::FindBetween(Position(), (*target)->Position(), layers));
}

TaskStatus BTHealthDecision::OnTick() {
    float left = 100 - Common::PercentChange(Self().hp.InitialValue, Self().hp.Value());
    return Answer(left >= minHPPercent && left <= maxHPPercent);
}

TaskStatus BTNearPositionDecision::OnTick() {
    return Answer(glm::distance(Position(), *target) < distance);
}

TaskStatus BTNearTargetDecision::OnTick() {
    return Answer(*target && glm::distance(Position(), (*target)->Position()) < *distance);
}

static const Combat* FighterOn(const Ref<Object>& object) {
    return object ? object->Find<Combat>() : nullptr;
}

TaskStatus BTTargetExistDecision::OnTick() {
    auto* fighter = FighterOn(*target);
    return Answer(fighter && !fighter->isDie);
}

TaskStatus BTDieStatusInList::OnTick() {
    return Answer(std::ranges::all_of(*spawnedEnemy, [&](auto& one) {
        auto* fighter = FighterOn(one);
        return !fighter || fighter->isDie == isDie;
    }));
}

TaskStatus CountAliveEnemiesLtThen::OnTick() {
    auto isAlive = [](auto& one) {
        auto* fighter = FighterOn(one);
        return fighter && !fighter->isDie;
    };
    return Answer(std::ranges::count_if(*spawnedEnemy, isAlive) < *count);
}

void BDTimerDecision::OnStart() {
    startedAt = Engine::Time().Game();
}

TaskStatus BDTimerDecision::OnTick() {
    return DoneWhen(Engine::Time().Game() - startedAt >= *duration);
}

void BTTimerAttackCooldown::OnStart() {
    duration.Set(1 / Self().attackSpeed.InitialValue);
    BDTimerDecision::OnStart();
}
