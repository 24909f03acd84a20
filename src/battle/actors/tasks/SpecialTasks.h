#pragma once

#include "battle/actors/actions/SimpleActions.h"
#include "battle/actors/actions/SpawnEnemyAction.h"
#include "battle/actors/tasks/EnemyTask.h"

/// Calls other enemies into the fight, around the target or itself, and adds them to `spawnedEnemy`.
class BTSpawnEnemyAction : public WrappingTask<SpawnEnemyAction>, public SpawnOrder {
public:
    void Check() const override;
    void OnCreate() override;

private:
    SharedObject target;
    SharedObjects spawnedEnemy;

public:
    FIELDS_WITH_BASE(BTSpawnEnemyAction, SpawnOrder, target, spawnedEnemy)
};

/// Executes an ability beside the enemy's attack; it isn't reported as an attack.
class BTExecuteAbilityAction : public TreeTask {
public:
    void OnStart() override;

private:
    std::shared_ptr<Ability> nextGenAbility;

public:
    FIELDS(BTExecuteAbilityAction, nextGenAbility)
};

/// Applies an enchantment to the fighter itself, until it ends or is removed.
class BTAddEnchantment : public BTExecuteAbilityAction {
public:
    FIELDS_WITH_BASE(BTAddEnchantment, BTExecuteAbilityAction)
};

class BTRemoveEnchantment : public TreeTask {
public:
    void OnStart() override;

private:
    std::shared_ptr<Ability> nextGenAbility;

public:
    FIELDS(BTRemoveEnchantment, nextGenAbility)
};

/// The enemy loses the health that the enemies in `spawnedEnemy` have lost since the last time.
class BTSubtractHealthFromDeadEnemies : public EnemyTask {
public:
    void OnStart() override;

private:
    SharedObjects spawnedEnemy;
    bool onlyIfDead = false;
    std::map<std::int64_t, float> alreadyTakeDamageFrom;  // by object id

public:
    FIELDS(BTSubtractHealthFromDeadEnemies, spawnedEnemy, onlyIfDead)
};

class BTEquipAbilityAction : public WrappingTask<EquipAbilityAction> {
public:
    void OnCreate() override { Wrap(ability); }

private:
    std::shared_ptr<Ability> ability;

public:
    FIELDS(BTEquipAbilityAction, ability)
};

class BTSuicideAction : public ActionTask<SuicideAction> {
public:
    void OnCreate() override { Wrap(); }
    void OnAbort() override;
    FIELDS(BTSuicideAction)

private:
    bool IsDone() const override { return true; }
};
