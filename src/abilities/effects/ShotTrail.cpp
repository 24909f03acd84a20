/*
 * Flips a picture between two poses by age. Release hides it and starts the burst, and OnFrame
 * then waits for the burst to end before giving the view back.
 */
#include "abilities/effects/ShotTrail.h"

#include "engine/Engine.h"
#include "engine/base/Time.h"

void ShotTrail::OnCreate() {
    width = picture->width;
}

void ShotTrail::Activate() {
    giveBack = {};
    age = float(Owner().Id() % 8) / 8;  // a different start for each shot, so that they don't flicker at the same time
    picture->SetEnabled(true);
}

void ShotTrail::Release(std::function<void()> afterAll) {
    picture->SetEnabled(false);
    if (wake) wake->Stop();
    burst->Play();
    giveBack = std::move(afterAll);
}

void ShotTrail::OnFrame() {
    // Emptied before the call, so the callback runs only once.
    if (giveBack && !burst->IsPlaying()) return std::exchange(giveBack, {})();
    age += Engine::Time().Delta();
    // At rate 6, each pose lasts a twelfth of a second.
    const bool isWidePose = std::fmod(age * rate, 1.f) < 0.5f;
    picture->width = width * (isWidePose ? 1 + swell : 1);
    picture->Owner().SetLocalRotation(FromAngles({0, isWidePose ? sway : -sway, 0}));
}
