/*
 * Lets an enemy summon others, use abilities on itself and pay for the health that its minions
 * lose. The list `spawnedEnemy` links the tasks: spawning appends to it, and the subtraction reads
 * it.
 */
#include "battle/actors/tasks/SpecialTasks.h"

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/enemies/Enemy.h"
#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "settings/catalogue/Ability.h"

void BTSpawnEnemyAction::Check() const {
    if (enemies.empty() || std::ranges::count(enemies, nullptr)) throw Error("it has no enemies to spawn");
}

void BTSpawnEnemyAction::OnCreate() {
    auto remember = [this](Enemy& enemy) {
        // The list is copied, extended and set as a whole, so earlier minions stay in it.
        auto all = *spawnedEnemy;
        all.push_back(&enemy.Owner());
        spawnedEnemy.Set(std::move(all));
    };
    Wrap(static_cast<const SpawnOrder&>(*this), ObjectIn(target), remember);
}

void BTExecuteAbilityAction::OnStart() {
    auto* self = Owner().Find<IAbilityEnemy>();
    if (nextGenAbility && self) nextGenAbility->Execute({}, Runtime::AbilityEnvironment(), *self);
}

void BTRemoveEnchantment::OnStart() {
    auto* self = Owner().Find<IAbilityEnemy>();
    // With nothing to remove, the first tick ends the task. After a removal, the first tick only
    // sets the flag and the second ends the task.
    hasEnded = !nextGenAbility || !self || !self->UnApplyEnchantment(*nextGenAbility);
}

/// An enchantment ends with the frame. Until then, the enemy can't get it again: a charge that follows at once would be
/// as slow as his walk.
TaskStatus BTRemoveEnchantment::OnTick() {
    return DoneWhen(std::exchange(hasEnded, true));
}

void BTSubtractHealthFromDeadEnemies::OnStart() {
    float lost = 0;
    for (auto& one : *spawnedEnemy) {
        auto* minion = one ? one->Find<Enemy>() : nullptr;
        if (!minion || (onlyIfDead && !minion->isDie)) continue;
        float all = minion->hp.InitialValue - minion->hp.Value();
        // Only the new loss counts: a minion that had lost 30 and has now lost 50 costs 20. A
        // first visit starts from 0.
        lost += all - std::exchange(alreadyTakeDamageFrom[one->Id()], all);
    }
    Self().LoseHealth(lost);
}

void BTSuicideAction::OnAbort() {
    Log::Info("Abort");
}
