/*
 * Softens blows in a damage middleware and records them when the hit event arrives, so that each
 * blow is measured against those of the last second. The flag for a heavy blow passes from the
 * middleware to the event handler.
 */
#include "battle/actors/hero/HeavyBlowGuard.h"

#include <algorithm>

#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Number.h"
#include "engine/base/Time.h"

/// Poison and fire go on hurting, and aren't blows.
static bool IsBlow(const HitEventData& hit) {
    return hit.attackType != AttackType::PassiveEnchantment;
}

void HeavyBlowGuard::OnStart() {
    hero = Owner().Find<Combat>();
    disposables += hero->AddDamageMiddleware([this](HitEventData hit) {
        if (!IsBlow(hit)) return std::optional(hit);
        // Judged before softening, which could push a heavy blow below the limit.
        isHeavy = float(hit.value) >= Limit();
        hit.value = Softened(hit.value);
        return std::optional(hit);
    });
    disposables += BattleEvents().PlayerHit.Subscribe([this](const HitEventData& hit) {
        if (hit.to != hero.Get() || !IsBlow(hit)) return;
        latest.push_back({Engine::Time().Game(), float(hit.value)});
        if (hero->hp.Value() > 0 && isHeavy) Owner().Find<PlayerAttack>()->Execute(*ability);
    });
}

int HeavyBlowGuard::Softened(int points) {
    std::erase_if(latest, [](auto& blow) { return Engine::Time().Game() - blow.at > 1; });
    float inFull = Limit();
    for (auto& blow : latest) inFull -= blow.points;
    inFull = std::max(inFull, 0.f);
    // With 1000 health and a limit of 250, a first blow of 400 becomes 250 + 75 = 325.
    return float(points) <= inFull ? points : std::max(ToInt(inFull + (float(points) - inFull) / 2), 1);
}
