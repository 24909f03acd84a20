#include "battle/actors/hero/PlayerDieController.h"

#include "battle/actors/hero/PlayerAnimation.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerMovement.h"

void PlayerDieController::OnCreate() {
    auto* combat = Owner().Find<Combat>();
    disposables += combat->OnDie.Subscribe([this] { OnDie(); });
    disposables += combat->OnResurrect.Subscribe([this] { OnResurrect(); });
}

void PlayerDieController::OnDie() {
    Owner().Find<PlayerMovement>()->allowMove = false;
    Owner().Find<PlayerAttack>()->allowAttack = false;
    ShowBars(false);
    if (auto* animation = Owner().Find<PlayerAnimation>()) animation->Die();
}

void PlayerDieController::OnResurrect() {
    Owner().Find<PlayerMovement>()->allowMove = true;
    Owner().Find<PlayerAttack>()->allowAttack = true;
    ShowBars(true);
    if (auto* animation = Owner().Find<PlayerAnimation>()) animation->Resurrect();
}

void PlayerDieController::ShowBars(bool on) {
    if (auto* bars = Owner().FindDeep("Bars")) bars->SetActive(on);
}
