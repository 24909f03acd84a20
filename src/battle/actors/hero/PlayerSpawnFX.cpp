/*
 * Play first resets the effect, then lets the circle grow and fade over the same time while the
 * particles run, so it can be started again before it has ended.
 */
#include "battle/actors/hero/PlayerSpawnFX.h"

#include "core/time/Scheduler.h"
#include "engine/draw/arena/IconView.h"
#include "engine/flow/Moves.h"

void PlayerSpawnFX::Reset() {
    // The tweens must end first, or a running one would overwrite the scale that is set to 0
    // below.
    growing.Kill();
    fading.Kill();
    if (circleEffect) circleEffect->SetLocalScale(glm::vec3(0));
    if (particleSystem) particleSystem->Stop(true);
}

void PlayerSpawnFX::Play(std::function<void()> callback) {
    if (!circleEffect || !particleSystem) throw Error(Describe() + " needs a circleEffect and a particleSystem");
    Reset();
    growing = ScaleTo(*circleEffect, 10, circleFxDuration).Ease(ease);
    if (auto* circle = circleEffect->Find<IconView>())
        fading = TweenTo(*circle, circle->colour.a, 0, circleFxDuration).From(1).Ease(::Ease::InQuad);
    particleSystem->Play();
    // Waits for the duration of the particles, not of the circle, and counts in game time.
    if (callback) disposables += Scheduler::AfterGameTime(std::move(callback), particleSystem->duration);
}
