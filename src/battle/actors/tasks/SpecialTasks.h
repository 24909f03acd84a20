#pragma once

#include "battle/actors/actions/SimpleActions.h"
#include "battle/actors/actions/SpawnEnemyAction.h"
#include "battle/actors/tasks/EnemyTask.h"

/// Summons other enemies around the target or, without one, around this enemy, and adds them to `spawnedEnemy`.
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

/// Executes an ability. It doesn't replace the enemy's attack, and no event of an attack is published for it.
class BTExecuteAbilityAction : public TreeTask {
public:
    void OnStart() override;

protected:
    std::shared_ptr<Ability> nextGenAbility;

public:
    FIELDS(BTExecuteAbilityAction, nextGenAbility)
};

/// Applies an enchantment to the fighter itself. It goes on after this task, until its own time is up or
/// BTRemoveEnchantment removes it.
class BTAddEnchantment : public BTExecuteAbilityAction {
public:
    FIELDS_WITH_BASE(BTAddEnchantment, BTExecuteAbilityAction)
};

class BTRemoveEnchantment : public TreeTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;

private:
    std::shared_ptr<Ability> nextGenAbility;
    bool hasEnded = false;

public:
    FIELDS(BTRemoveEnchantment, nextGenAbility)
};

/// The enemy loses the health that the enemies in `spawnedEnemy` have lost since this task last ran.
class BTSubtractHealthFromDeadEnemies : public EnemyTask {
public:
    void OnStart() override;

private:
    SharedObjects spawnedEnemy;
    bool onlyIfDead = false;
    // Health that has been subtracted already, by the id of the enemy's object.
    std::map<std::int64_t, float> alreadyTakeDamageFrom;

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
