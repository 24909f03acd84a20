/*
 * Mows a half circle on the side away from the hero, in strokes spread over the sweep, then turns
 * the scythe back while it rests.
 */
#include "battle/level/steered/MowsFarSide.h"

void MowsFarSide::OnStart() {
    Needs(scythe && arc && wind, "a scythe, an arc and the wind");
}

void MowsFarSide::AimAwayFrom(glm::vec3 hero) {
    const glm::vec3 away = Flat(Owner().Position()) - hero;
    // If the hero stands right in the middle there is no direction, and the former one stays.
    if (away != glm::vec3(0)) ahead = Normalized(away);
}

void MowsFarSide::Play(float seconds) {
    constexpr int strokes = 5;  // in one sweep
    const auto at = [this](float part) { return FromAngles({0, 180 * part - 90, 0}) * LookAlong(ahead); };
    // In a sweep of 0.5 seconds a stroke falls every 0.1 seconds, at -72, -36, 0, 36 and 72
    // degrees from `ahead`.
    for (int i = 0; i < strokes; ++i)
        if (IsMoment(secondsToSweep * float(i) / strokes, seconds))
            Strike(Flat(Owner().Position()) + at((float(i) + 0.5f) / strokes) * glm::vec3(0, 0, stroke));

    const bool isSweeping = since < secondsToSweep;
    const float back = glm::smoothstep(secondsToSweep, secondsToRest, since);
    scythe->SetRotation(at(isSweeping ? since / secondsToSweep : 1 - back));
    arc->SetRotation(LookAlong(ahead));
    arc->SetLocalScale(glm::vec3(isSweeping ? 1 : glm::mix(0.7f, 1.f, back)));  // it is full when he can mow again
    wind->SetActive(isSweeping);
}
