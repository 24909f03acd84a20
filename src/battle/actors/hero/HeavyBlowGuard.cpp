#include "battle/actors/hero/HeavyBlowGuard.h"

#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "core/events/BattleEvents.h"

void HeavyBlowGuard::OnStart() {
    disposables += BattleEvents().PlayerHit.Subscribe([this](const HitEventData& hit) {
        if (&hit.to->Owner() != &Owner() || hit.attackType == AttackType::PassiveEnchantment) return;
        auto& health = hit.to->hp;
        if (health.Value() > 0 && float(hit.value) >= health.InitialValue * part)
            Owner().Find<PlayerAttack>()->Execute(*ability);
    });
}
