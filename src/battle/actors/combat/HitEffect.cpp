#include "battle/actors/combat/HitEffect.h"

#include "battle/actors/combat/Combat.h"
#include "engine/animation/Animator.h"
#include "engine/draw/models/ModelView.h"

void HitEffect::OnStart() {
    disposables += Owner().Find<Combat>()->OnHit.Subscribe([this](auto...) { Show(); });
}

void HitEffect::Show() {
    if (auto* animator = Owner().FindInChildren<Animator>()) animator->Trigger("TakeDamage");
    if (auto* view = Owner().FindInChildren<ModelView>()) {
        flash.Kill();
        flash = TweenTo(*view, view->flash, 0, flashSeconds).From(1);
    }
}
