#include "battle/actors/tasks/Decisions.h"

#include <algorithm>

#include "battle/actors/combat/AttackLine.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/base/Time.h"

static NearTargetDecision::Place PlaceOf(const SharedObject& target) {
    return [&target] { return *target ? std::optional((*target)->Position()) : std::nullopt; };
}

void BTNearPositionDecision::OnCreate() {
    Wrap([this] { return std::optional(*target); }, distance * distance);
}

void BTNearTargetDecision::OnCreate() {
    Wrap(PlaceOf(target), distance * distance);
}

void BTNearTargetDecision2::OnCreate() {
    Wrap(PlaceOf(target), *distance * *distance);
}

TaskStatus BTTargetRightOfDecision::OnTick() {
    return Answer(*target && (*target)->Position().x > (*place).x);
}

static const Combat* FighterOn(const Ref<Object>& object) {
    return object ? object->Find<Combat>() : nullptr;
}

TaskStatus BTTargetExistDecision::OnTick() {
    auto* fighter = FighterOn(*target);
    return Answer(fighter && !fighter->isDie);
}

TaskStatus BTTargetMovesDecision::OnTick() {
    constexpr float slowest = 0.5f;  // in units per second
    if (!*target) return TaskStatus::Failure;
    const double now = Engine::Time().Game();
    motion.Watch(**target);
    if (glm::length(Flat(motion.Velocity())) > slowest) movedAt = now;
    return Answer(movedAt >= 0 && now - movedAt < rest);
}

TaskStatus BTDieStatusInList::OnTick() {
    if (spawnedEnemy.name.empty()) return TaskStatus::Failure;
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
    return Answer(spawnedEnemy.name.empty() || std::ranges::count_if(*spawnedEnemy, isAlive) < *count);
}

TaskStatus BTFewLeftDecision::OnTick() {
    auto isLeft = [](auto* enemy) { return !enemy->isDie && enemy->Owner().IsActive(); };
    return Answer(std::ranges::count_if(CurrentMap().GetEnemies(Self().BattleSide()), isLeft) <= count);
}

TaskStatus BTFewAimDecision::OnTick() {
    return Answer(AttackLine::CountOthers(Owner(), stretches) < count);
}

TaskStatus BTHiddenDecision::OnTick() {
    auto isHidden = [](const Combat* fighter) {
        auto* enemy = dynamic_cast<const Enemy*>(fighter);
        return enemy && !enemy->isDie && enemy->Owner().IsActive() && !enemy->attackable;
    };
    return Answer(std::ranges::count_if(CurrentMap().GetEnemies(Self().BattleSide()), isHidden) >= count);
}

/// While the enemy is frozen, its attack speed is 0: then the initial speed is used.
void BTTimerAttackCooldown::OnCreate() {
    EnemyTask::OnCreate();
    auto& speed = Self().attackSpeed;
    duration.Set(1 / (speed.Value() > 0 ? speed.Value() : speed.InitialValue));
}
