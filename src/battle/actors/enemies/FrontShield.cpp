/*
 * Judges by angle whether a shot meets the shield, and shows the bounce with sparks, a jolt and a
 * sound. A body that is bare makes Covers return false and hides `wayRound`, both through IsDown.
 */
#include "battle/actors/enemies/FrontShield.h"

#include <cmath>
#include <utility>

#include "abilities/effects/FireEffectOnce.h"
#include "battle/actors/enemies/Enemy.h"
#include "core/Runtime.h"
#include "engine/base/Time.h"
#include "engine/draw/models/ModelView.h"
#include "engine/flow/Moves.h"
#include "engine/world/Object.h"
#include "engine/world/Placement.h"
#include "sound/SoundsManager.h"

void FrontShield::OnCreate() {
    body = Owner().FindInChildren<ModelView>();
}

void FrontShield::OnFrame() {
    const auto* enemy = Owner().Find<Enemy>();
    if (wayRound) wayRound->SetActive(!IsDown() && enemy->Enabled() && !enemy->isDie);
}

bool FrontShield::IsDown() const {
    return body && body->bareFor > 0;
}

bool FrontShield::Covers(glm::vec3 from) const {
    const glm::vec3 way = Normalized(Flat(from - Owner().Position()));
    // The dot product of two directions is the cosine of the angle between them, so a larger one
    // means a smaller angle. At 55 degrees the limit is about 0.57: a shot from 40 degrees (0.77)
    // is covered, one from 60 (0.5) isn't.
    return !IsDown() && glm::dot(way, Flat(Owner().Forward())) > std::cos(glm::radians(angle));
}

void FrontShield::Ring(glm::vec3 place, glm::vec3 way) {
    const glm::vec3 outwards = Normalized(Flat(place - Owner().Position()));
    const glm::vec3 back = outwards == glm::vec3(0) ? -way : glm::reflect(way, outwards);
    FireEffectOnce(Runtime::AbilityEnvironment(), sparks, place, LookAlong(Flat(back)));
    constexpr double volley = 0.08;  // the shots of one volley make one sound
    // The time is stored even when the sound is left out, so hits that keep following within 0.08
    // s stay silent after the first.
    if (Engine::Time().Game() - std::exchange(rangAt, Engine::Time().Game()) < volley) return;
    if (body) PunchScale(body->Owner(), glm::vec3(0.12f), 0.15f, 2);
    if (auto* sounds = SoundsManager::Find(); sounds && sound) sounds->PlaySoundByName(sound.name, &Owner());
}
