/*
 * Lets an enemy act just before it dies, by summoning others or executing a last ability. Both
 * components subscribe to OnBeforeDie when they start, through one helper, and keep the handle in
 * `disposables`.
 */
#include "battle/actors/enemies/EnemyDeathActions.h"

#include "battle/actors/actions/SpawnEnemyAction.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"

static Handle CallBeforeDeath(Object& object, std::function<void(Enemy&)> action) {
    auto* enemy = object.Find<Enemy>();
    if (!enemy) throw Error("its object has no Enemy");
    return enemy->OnBeforeDie.Subscribe([enemy, action] {
        // Read at the moment of death, so the enemy can still be silenced after the subscription.
        if (!enemy->overrideSilence) action(*enemy);
    });
}

void EnemyDieSpawn::OnStart() {
    disposables += CallBeforeDeath(Owner(), [this](Enemy& enemy) { SpawnAround(enemy); });
}

void EnemyDieSpawn::SpawnAround(const Enemy& enemy) {
    for (auto& info : config.spawn) {
        if (!info.enemyData) continue;
        // With `levelSameAsOwner` an enemy of level 7 summons others of level 7, whatever `level`
        // says.
        SpawnEnemyAction action({.enemies = {info.enemyData},
                                 .enemyLevel = info.levelSameAsOwner ? enemy.level : info.level,
                                 .enemyCount = info.count,
                                 .radius = info.distance,
                                 .prefFx = config.prefFX,
                                 .fxDelay = config.fxDelay});
        action.Initialize(*this);
        action.Enter();
    }
}

void EnemyExecuteAbilityBeforeDie::OnStart() {
    disposables += CallBeforeDeath(Owner(), [this](Enemy& enemy) {
        // May be empty, because EnemyDesignerData::SetAttacks() clears it when a kind replaces its
        // body's attacks but has no last ability.
        if (nextGenAbility) enemy.Attack().ActivateAbility(*nextGenAbility);
    });
}
