/*
 * Carries the state of movement and attack into the animator each frame. In return it gives
 * PlayerAttack the length of the attack clip, without which no attack starts. Death and
 * resurrection set a flag in the animator, and a timer tells when the death has been shown.
 */
#include "battle/actors/hero/PlayerAnimation.h"

#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "engine/animation/Animator.h"
#include "engine/base/Time.h"

void PlayerAnimation::OnSyncSettings(PlayerSettingsSync& settings) {
    attackAnimationSpeed.SyncValue(settings.AttackExecutionSpeed());
}

void PlayerAnimation::OnStart() {
    animator = Owner().FindInChildren<Animator>(Object::Look::All);
    movement = Owner().Find<PlayerMovement>();
    attack = Owner().Find<PlayerAttack>();
    if (!movement) return;
    // The model may have been moved or turned by itself. Whenever the hero turns, it is put back in line with him.
    disposables += movement->AfterRotate.Subscribe([this] {
        if (animator) animator->Owner().SetLocal({.scale = animator->Owner().Local().scale});
    });
}

void PlayerAnimation::OnFrame() {
    if (!animator || !movement || !attack) return;
    animator->playbackSpeed = attack->isInAnimationPause ? 0 : 1;
    // Leaves the animator's parameters as they are until the pause ends.
    if (attack->isInAnimationPause) return;
    float passed = Engine::Time().Delta() * 100;
    animator->Set("speed", std::max(movement->speed.Value(), 0.f) / movement->speed.InitialValue);
    animator->SetDamped("speedX", movement->Move().x, blendDuration, passed);
    animator->SetDamped("speedY", movement->Move().z, blendDuration, passed);
    animator->Set("attackSpeed", attack->animationSpeed * attackAnimationSpeed.Value());
    ShowAttack();
    // A clip of 1 second at speed 2 counts as 0.5. `animationSpeed` is left out, since
    // AttackOnce() derives it from this length.
    attack->animationLength = animator->ClipLength(attackClipName) / attackAnimationSpeed.Value();
}

void PlayerAnimation::ShowAttack() {
    // True only in the frame in which an attack animation starts.
    bool begins = attack->isInAttackAnimation && !wasAttack;
    wasAttack = attack->isInAttackAnimation;
    // Running ends the attack state. The first attack after that enters it, and later ones restart
    // the animation by a trigger.
    if (Flat(movement->Move()) != glm::vec3(0) || !attack->canAttack)
        animator->Set("inAttack", false);
    else if (begins && animator->Flag("inAttack"))
        animator->Trigger("Attack");
    else if (begins)
        animator->Set("inAttack", true);
}

void PlayerAnimation::Die() {
    if (animator) animator->Set("isDead", true);
    // The lambda gets the object as a parameter, not a capture, because the lambda itself is gone
    // before the routine resumes.
    Run([](PlayerAnimation& self) -> Routine {
        co_await Seconds(3);
        self.dieFxComplete = true;
    }(*this));
}

void PlayerAnimation::Resurrect() {
    // Otherwise a wait begun by Die() could still set `dieFxComplete` after he is alive again.
    EndRoutines();
    dieFxComplete = false;
    if (animator) animator->Set("isDead", false);
}

bool PlayerAnimation::IsPreview() const {
    // Searched for here because `animator` is empty until OnStart().
    auto* body = Owner().FindInChildren<Animator>(Object::Look::All);
    return body && body->Flag("isPreview");
}

void PlayerAnimation::SetIsPreview(bool on) {
    if (auto* body = Owner().FindInChildren<Animator>(Object::Look::All)) body->Set("isPreview", on);
}
