#include "abilities/effects/ShotTrail.h"

#include "engine/Engine.h"
#include "engine/base/Time.h"

void ShotTrail::Activate() {
    giveBack = {};
    age = float(Owner().Id() % 8) / 8;  // those of one volley don't flicker as one
    if (picture) picture->SetActive(true);
}

void ShotTrail::Release(std::function<void()> afterAll) {
    if (!burst) return afterAll();
    if (picture) picture->SetActive(false);
    if (wake) wake->Stop();
    burst->Play();
    giveBack = std::move(afterAll);
}

void ShotTrail::OnFrame() {
    if (giveBack && !burst->IsPlaying()) return std::exchange(giveBack, {})();
    if (giveBack || !picture) return;
    age += Engine::Time().Delta();
    float turn = age * rate * glm::two_pi<float>();
    picture->SetLocalScale(glm::vec3(1 + swell * std::sin(turn)));
    picture->SetLocalRotation(FromAngles({0, sway * std::sin(turn * 0.7f), 0}));
}
