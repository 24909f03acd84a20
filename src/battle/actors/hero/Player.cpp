#include "battle/actors/hero/Player.h"

#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Number.h"
#include "ui/hud/FloatVariableText.h"

PlayerAttack* Player::Attack() const {
    return Owner().Find<PlayerAttack>();
}

PlayerMovement* Player::Movement() const {
    return Owner().Find<PlayerMovement>();
}

void Player::OnCreate() {
    if (auto* number = Owner().FindInChildren<FloatVariableText>(Object::Look::All)) number->runtimeValue = &hp;
    // Poison and the like bring the hero to his last point of health, and no further.
    AddDamageMiddleware([this](HitEventData hit) {
        int left = ToInt(hp.Value());
        if (hit.attackType == AttackType::PassiveEnchantment && hit.value >= left) hit.value = left - 1;
        return std::optional(hit);
    });
}

void Player::SyncSettings(PlayerSettingsSync applied) {
    settings.emplace(std::move(applied));
    hp.SyncValue(settings->Health());
    missPercent.SyncValue(settings->MissPercent());
    for (auto* part : Owner().FindAllInChildren<IOnPlayerSerringsSync>(Object::Look::All))
        part->OnSyncSettings(*settings);
}

bool Player::Enabled() const {
    return Movement()->allowMove;
}

void Player::Enable(bool on) {
    Movement()->allowMove = on;
}

void Player::RaiseHitEvent(const HitEventData& hit) {
    Runtime::EventService().Battle.PlayerHit.Publish(hit);
}

void Player::RaiseHPDeltaEvent(float delta) {
    Runtime::EventService().Battle.PlayerHPDelta.Publish({*this, delta});
}

void Player::RaiseDieEvent(const DieEventData& death) {
    auto& events = Runtime::EventService().Battle;
    events.PlayerDie.Publish(*this);
    events.GenericDiePlayer.Publish(death);
}
