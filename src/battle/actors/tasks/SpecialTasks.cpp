#include "battle/actors/tasks/SpecialTasks.h"

#include "abilities/IAbilityEnemy.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "settings/catalogue/Ability.h"

void BTSpawnEnemyAction::OnStart() {
    onSpawn = [this](Enemy& enemy) {
        auto all = *spawnedEnemy;
        all.push_back(&enemy.Owner());
        spawnedEnemy.Set(std::move(all));
    };
    Enter(Self(), *target ? (*target)->Position() : Position());
}

void BTExecuteAbilityAction::OnStart() {
    if (nextGenAbility) Attack().ActivateAbility(*nextGenAbility);
}

void BTRemoveEnchantment::OnStart() {
    if (nextGenAbility) Owner().Find<IAbilityEnemy>()->UnApplyEnchantment(*nextGenAbility);
}

void BTSubtractHealthFromDeadEnemies::OnStart() {
    float lost = 0;
    for (auto& one : *spawnedEnemy) {
        auto* minion = one ? one->Find<Enemy>() : nullptr;
        if (!minion || (onlyIfDead && !minion->isDie)) continue;
        float all = minion->hp.InitialValue - minion->hp.Value();
        lost += all - std::exchange(alreadyTakeDamageFrom[one->Id()], all);
    }
    Self().LoseHealth(lost);
}

TaskStatus BTSuicideAction::OnTick() {
    Self().Die();
    return TaskStatus::Success;
}
