/*
 * Supplies the decisions with what they need from the tree's variables, and answers questions
 * about the target and summoned enemies.
 */
#include "battle/actors/tasks/Decisions.h"

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"

static NearTargetDecision::Place PlaceOf(const SharedObject& target) {
    // Captures the variable by reference, so a target set later is seen. The variable must outlive
    // the function, so it should be a member of the task that holds the rule.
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

static const Combat* FighterOn(const Ref<Object>& object) {
    return object ? object->Find<Combat>() : nullptr;
}

TaskStatus BTTargetExistDecision::OnTick() {
    auto* fighter = FighterOn(*target);
    return Answer(fighter && !fighter->isDie);
}

TaskStatus BTDieStatusInList::OnTick() {
    if (spawnedEnemy.name.empty()) return TaskStatus::Failure;
    // A summoned enemy that is gone fits either value of `isDie`, and an empty list succeeds.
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
    // Without a variable this succeeds, whatever the count. Enemies that are gone don't count as
    // alive.
    return Answer(spawnedEnemy.name.empty() || std::ranges::count_if(*spawnedEnemy, isAlive) < *count);
}

/// While the enemy is frozen, its attack speed is 0: then the initial speed is used.
void BTTimerAttackCooldown::OnCreate() {
    // Must come first, as it fetches the parts that Self() relies on.
    EnemyTask::OnCreate();
    auto& speed = Self().attackSpeed;
    // An attack speed of 2 attacks a second gives 0.5 seconds.
    duration.Set(1 / (speed.Value() > 0 ? speed.Value() : speed.InitialValue));
}
