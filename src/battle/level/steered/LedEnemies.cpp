/*
 * Keeps a list of the enemies who are being led, each with his enchantment and a subscription to
 * his change of side. Lead adds an entry or just renews the goal; LetGo undoes both the leading
 * and the enchantment before it drops the entry.
 */
#include "battle/level/steered/LedEnemies.h"

#include <algorithm>

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/level/map/EnemiesNear.h"
#include "core/Runtime.h"
#include "settings/catalogue/Ability.h"

std::vector<Enemy*> LedEnemies::WhoCanBeLed() {
    std::vector<Enemy*> all;
    for (auto* fighter : FightingEnemies())
        if (auto* enemy = dynamic_cast<Enemy*>(fighter); enemy && !enemy->IsBoss()) all.push_back(enemy);
    return all;
}

void LedEnemies::Lead(Enemy& enemy, glm::vec3 place, const std::shared_ptr<Ability>& state) {
    if (enemy.BattleSide() != BattleSide::Enemy()) return;
    const bool isLed =
        std::ranges::any_of(led, [&](auto& each) { return each.enemy.Get() == &enemy && each.state == state; });
    // Callers may repeat this with a new place, and the enchantment isn't applied again. A
    // different `state` first lets him go, so that the old one is taken off.
    if (!isLed) {
        LetGo(enemy);
        auto listening = std::make_shared<Disposables>();
        *listening += enemy.Attack().SideChanged.Subscribe([this, &enemy] { LetGo(enemy); });
        led.push_back({&enemy, state, listening});
        if (state) state->Execute({}, Runtime::AbilityEnvironment(), *enemy.Owner().Find<IAbilityEnemy>());
    }
    enemy.Lead(place);
}

void LedEnemies::LetGo(Enemy& enemy) {
    auto at = std::ranges::find_if(led, [&](auto& each) { return each.enemy.Get() == &enemy; });
    if (at == led.end()) return;
    enemy.Lead({});
    if (at->state) enemy.Owner().Find<IAbilityEnemy>()->UnApplyEnchantment(*at->state);
    led.erase(at);
}

void LedEnemies::LetAllGo() {
    // LetGo erases from `led`, so the loop needs a copy. The final clear removes entries whose
    // enemy no longer exists.
    for (auto& each : std::vector(led))
        if (each.enemy) LetGo(*each.enemy);
    led.clear();
}
