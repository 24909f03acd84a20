#pragma once

#include "battle/actors/enemies/SpawnEnemyAction.h"
#include "battle/actors/tasks/EnemyTask.h"

/// Calls other enemies into the fight, around the target or itself, and remembers them.
class BTSpawnEnemyAction : public EnemyTask, public SpawnEnemyAction {
public:
    void OnStart() override;

private:
    SharedObject target;
    SharedObjects spawnedEnemy;

public:
    FIELDS_WITH_BASE(BTSpawnEnemyAction, SpawnEnemyAction, target, spawnedEnemy)
};

/// Does something beside its attack. An enchantment comes upon itself.
class BTExecuteAbilityAction : public EnemyTask {
public:
    void OnStart() override;

private:
    std::shared_ptr<Ability> nextGenAbility;

public:
    FIELDS(BTExecuteAbilityAction, nextGenAbility)
};

class BTRemoveEnchantment : public EnemyTask {
public:
    void OnStart() override;

private:
    std::shared_ptr<Ability> nextGenAbility;

public:
    FIELDS(BTRemoveEnchantment, nextGenAbility)
};

/// What those whom it called have lost since the last time, it loses too.
class BTSubtractHealthFromDeadEnemies : public EnemyTask {
public:
    void OnStart() override;

private:
    SharedObjects spawnedEnemy;
    bool onlyIfDead = false;
    std::map<std::int64_t, float> alreadyTakeDamageFrom;  // by the id of each

public:
    FIELDS(BTSubtractHealthFromDeadEnemies, spawnedEnemy, onlyIfDead)
};

class BTSuicideAction : public EnemyTask {
public:
    TaskStatus OnTick() override;
    FIELDS(BTSuicideAction)
};
