/*
 * Works out how much the enchantments among a hero's active abilities add to his average attack,
 * by comparing it with and without them.
 */
#include "ui/screens/heroes/RankBonus.h"

#include "abilities/AbilityNextGen.h"
#include "core/Runtime.h"
#include "engine/base/Number.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/PlayerSettingsSync.h"

int AttackBonusOfRanks(const PlayerSettingsSync& hero) {
    using Stat = StatsModificator::StatsType;
    using Action = StatsModificator::ActionType;
    // With a critical chance of 10 and a multiplicator of 2, an average hit is worth 1 + 2 * 10 /
    // 100 = 1.2. Power x1.1 and 10 more chance give 1.1 * 1.4 / 1.2 = 1.283, so the result is 28.
    // Without such abilities it is 0.
    float factor = 1, criticalChance = hero.CriticalPercent();
    // Captures the chance by reference, so the same call gives the value before the loop and,
    // later, the one after it.
    auto withCriticalHits = [&] { return 1 + hero.CriticalMultiplicator() * criticalChance / 100; };
    const float before = withCriticalHits();
    for (auto& id : hero.ActiveAbilities()) {
        auto found = Runtime::GameSettings().GameObjectsFactory()->AbilityInstantiate(id);
        auto* ability = dynamic_cast<AbilityNextGen*>(found.get());
        // Abilities that can be used actively don't work all the time, so they don't count.
        if (!ability || ability->type != AbilityType::Enchantment || ability->canBeActiveAbility) continue;
        for (auto& change : ability->enchantment.stats) {
            bool isFactor = change.action == Action::Multiply;
            if (isFactor && (change.type == Stat::Power || change.type == Stat::AttackSpeed)) factor *= change.value;
            if (!isFactor && change.type == Stat::CriticalChance) criticalChance += change.value;
        }
    }
    return RoundToInt((factor * withCriticalHits() / before - 1) * 100);
}
