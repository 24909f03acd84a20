#include "battle/actors/combat/HitEffect.h"

#include "battle/actors/combat/Combat.h"
#include "engine/animation/Animator.h"
#include "engine/draw/models/ModelView.h"

void HitEffect::OnStart() {
    auto& fighter = *Owner().Find<Combat>();
    const float strength = fighter.IsBoss() ? 0.4f : 1;
    disposables += fighter.OnHit.Subscribe([this, strength](auto...) { Show(strength); });
}

void HitEffect::Show(float strength) {
    if (auto* animator = Owner().FindInChildren<Animator>()) animator->Trigger("TakeDamage");
    if (auto* view = Owner().FindInChildren<ModelView>()) {
        flash.Kill();
        flash = TweenTo(*view, view->flash, 0, flashSeconds).From(strength);
    }
}
