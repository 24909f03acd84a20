/*
 * Listens for hits on enemies and raises and lowers the `flash` value of the model that was hit.
 */
#include "ui/hud/FlashOnHit.h"

#include "battle/actors/combat/Combat.h"
#include "battle/actors/combat/CombatEvents.h"
#include "core/events/BattleEvents.h"
#include "engine/draw/models/ModelView.h"
#include "engine/flow/Sequence.h"

void FlashOnHit::OnCreate() {
    disposables += BattleEvents().EnemyHit.Subscribe([this](const HitEventData& hit) { OnHit(hit); });
}

void FlashOnHit::OnHit(const HitEventData& hit) {
    auto* body = hit.to->Owner().FindInChildren<ModelView>();
    if (!body) return;
    const float brightest = hit.to->IsBoss() ? 0.4f : 1;  // a boss is hit nearly all the time
    // Half of the time goes to each direction: with 0.2 seconds, 0.1 up and 0.1 down.
    Sequence(*body)
        .Append(TweenTo(*body, body->flash, brightest, flashSpeed / 2))
        .Append(TweenTo(*body, body->flash, 0, flashSpeed / 2));
}
