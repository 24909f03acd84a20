#include "battle/actors/combat/HitEffect.h"

#include <algorithm>

#include "battle/actors/combat/Combat.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/base/Time.h"
#include "engine/draw/models/ModelView.h"
#include "engine/draw/particles/ParticleView.h"

void HitEffect::OnStart() {
    auto& fighter = *Owner().Find<Combat>();
    model = Owner().FindChild("Model");
    selectedIndicator = Owner().FindChild("SelectedIndicator");
    if (selectedIndicator) initialIndicatorScale = selectedIndicator->Local().scale;
    if (isEnabled) disposables += fighter.OnHit.Subscribe([this](auto...) { OnHit(); });
    if (fighter.IsPlayer()) return;
    disposables += fighter.OnHit.Subscribe([this](auto...) {
        if (auto* animator = Owner().FindInChildren<Animator>()) animator->Trigger("TakeDamage");
    });
    if (fighter.IsBoss()) return;
    disposables += BattleEvents().EnemyHit.Subscribe([this](const HitEventData& hit) {
        if (&hit.to->Owner() != &Owner() || !hit.from || hit.attackType != AttackType::Default) return;
        const glm::vec3 way = Flat(Owner().Position() - hit.from->Owner().Position());
        if (way == glm::vec3(0)) return;
        KnockBack(Normalized(way));
        Splash(Normalized(way));
    });
}

void HitEffect::OnHit() {
    if (!model) return;
    if (initialScale == glm::vec3(0)) initialScale = model->Local().scale;
    Run(AnimateHit());
}

/// Hits in quick succession overlap: the last one decides how the body looks.
Routine HitEffect::AnimateHit() {
    for (float part = 0; part <= 1 && model;) {
        part += Engine::Time().Delta() * speed;
        const float now = Eased(easing, std::min(part, 1.f));
        const glm::vec3 squash =
            part > 1 ? glm::vec3(0) : glm::vec3(scaleXCurve(now), scaleYCurve(now), scaleZCurve(now));
        model->SetLocalScale(initialScale + squash);
        if (selectedIndicator) selectedIndicator->SetLocalScale(initialIndicatorScale + squash);
        co_await NextFrame();
    }
}

/// Others move the body too, for example when the enemy leaps. So only the change is added to its position.
void HitEffect::KnockBack(glm::vec3 way) {
    constexpr float knock = 0.45f;  // how far a shot knocks the body back, in units
    auto* view = Owner().FindInChildren<ModelView>();
    if (!view) return;
    auto place = [this, body = Ref<Object>(&view->Owner())](glm::vec3 now) {
        if (body) body->SetLocalPosition(body->Local().position + now - std::exchange(knocked, now));
    };
    knocking.Kill();
    knocking = TweenBetween(*this, glm::inverse(Owner().Rotation()) * way * knock, glm::vec3(0), 0.2f, place)
                   .Ease(Ease::InQuad)
                   .InGameTime();
}

/// While the drops of the last hit fly, there are no new ones: many quick hits would hide the enemy.
void HitEffect::Splash(glm::vec3 way) {
    auto* view = Owner().FindInChildren<ModelView>();
    if (!drops || !drops->particles.empty() || !view || !view->model) return;
    drops->colours = {view->colour.value_or(view->model->main)};
    drops->Owner().SetRotation(LookAlong(way));
    drops->Play();
}
