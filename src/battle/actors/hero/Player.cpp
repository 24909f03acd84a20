/*
 * Connects the hero's combat state with the rest of the battle. Settings are stored here and
 * handed on to his components, and hits, health changes and death are published as battle events.
 * Hits and attacks are also noted in flags, which the next frame passes to his behaviour trees and
 * clears.
 */
#include "battle/actors/hero/Player.h"

#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/animation/Animator.h"
#include "engine/base/Number.h"
#include "engine/behaviour/BehaviourTree.h"
#include "ui/hud/FloatVariableText.h"

PlayerAttack* Player::Attack() const {
    return Owner().Find<PlayerAttack>();
}

PlayerMovement* Player::Movement() const {
    return Owner().Find<PlayerMovement>();
}

void Player::OnCreate() {
    if (auto* number = Owner().FindInChildren<FloatVariableText>(Object::Look::All)) number->runtimeValue = &hp;
    // Damage of enchantments, such as poison, can't kill the hero: it leaves him 1 point of health.
    AddDamageMiddleware([this](HitEventData hit) {
        int left = ToInt(hp.Value());
        // With 5 points left, poison of 8 is cut to 4. With 1 point left, it does nothing.
        if (hit.attackType == AttackType::PassiveEnchantment && hit.value >= left) hit.value = left - 1;
        return std::optional(hit);
    });
    OnHit.Subscribe([this](auto...) { wasHit = true; });
    if (auto* attack = Attack()) disposables += attack->onAttack.Subscribe([this](Ability&) { hasAttacked = true; });
}

/// Gives behaviour trees on the hero the same variables as on enemies. `Hit` and `Attack` are true for one frame.
void Player::OnFrame() {
    // Both flags are taken before the loop, so that several trees see the same values, and are
    // cleared even if there is no tree.
    bool hit = std::exchange(wasHit, false), attacked = std::exchange(hasAttacked, false);
    for (auto* component : Owner().Components())
        if (auto* tree = dynamic_cast<BehaviourTree*>(component)) {
            auto& variables = tree->variables;
            variables.Set("AttackCooldown", 1.f);
            variables.Set("Hit", hit);
            variables.Set("Attack", attacked);
            auto* target = Attack() ? Attack()->Target() : nullptr;
            variables.Set("Target", Ref<Object>(target ? &target->Owner() : nullptr));
            // A reference into the tree's variables. The animator is searched for only while this
            // is empty.
            auto& animated = variables.Place<Ref<Object>>("Animator");
            if (auto* animator = animated ? nullptr : Owner().FindInChildren<Animator>()) animated = &animator->Owner();
        }
}

void Player::SyncSettings(PlayerSettingsSync applied) {
    settings.emplace(std::move(applied));
    // Health must be set before the components are told, because PlayerAttack adds the gear's
    // raise on top of it.
    hp.SyncValue(settings->Health());
    missPercent.SyncValue(settings->MissPercent());
    for (auto* part : Owner().FindAllInChildren<IOnPlayerSerringsSync>(Object::Look::All))
        part->OnSyncSettings(*settings);
}

// There is no separate state: whatever changes `allowMove` also changes this.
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
