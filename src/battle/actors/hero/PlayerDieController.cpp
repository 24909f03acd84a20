/*
 * Death and revival both go through SetAlive with opposite values, so whatever the one switches
 * off, the other switches on again. Both controllers subscribe to the hero's Combat when they are
 * created and keep the subscriptions in `disposables`.
 */
#include "battle/actors/hero/PlayerDieController.h"

#include "battle/actors/hero/PlayerAnimation.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerMovement.h"

// The hero must have PlayerMovement and PlayerAttack, which are used unchecked. The bars and the
// animation are optional.
static void SetAlive(Object& hero, bool isAlive) {
    auto& movement = *hero.Find<PlayerMovement>();
    isAlive ? movement.AllowMoving() : movement.StopMoving();
    hero.Find<PlayerAttack>()->allowAttack = isAlive;
    if (auto* bars = hero.FindDeep("Bars")) bars->SetActive(isAlive);
    if (auto* animation = hero.Find<PlayerAnimation>()) isAlive ? animation->Resurrect() : animation->Die();
}

void PlayerDieController::OnCreate() {
    disposables += Owner().Find<Combat>()->OnDie.Subscribe([this] { SetAlive(Owner(), false); });
}

void PlayerResurrectController::OnCreate() {
    disposables += Owner().Find<Combat>()->OnResurrect.Subscribe([this] {
        SetAlive(Owner(), true);
        for (auto& effect : effects) effect->Play();
    });
}
