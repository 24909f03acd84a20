/*
 * Turns the cars about the middle of their track, fast after a touch and slowly otherwise. One
 * value, `haste`, decides on speed, wind, colliders and strikes together.
 */
#include "battle/level/steered/RunsRoundTrack.h"

#include "engine/physics/Collider.h"

void RunsRoundTrack::OnStart() {
    Needs(cars && !cars->Children().empty() && wind, "cars and the wind");
}

void RunsRoundTrack::Play(float seconds) {
    constexpr float secondsToBrake = 0.7f, secondsBetweenStrikes = 0.25f;
    // By default it is 1 until 1.9 seconds after the touch, then sinks to 0 at 2.6, so the cars
    // brake smoothly.
    const float haste = std::clamp((secondsFast - since) / secondsToBrake, 0.f, 1.f);
    angle = std::fmod(angle + glm::mix(slow, fast, haste) * seconds, 360.f);
    cars->SetLocalRotation(FromAngles({0, angle, 0}));
    wind->SetActive(haste > 0);
    // While they race, nobody bumps into them: they would carry the hero along.
    for (auto* collider : cars->FindAllInChildren<Collider>()) collider->SetEnabled(haste == 0);
    if (haste == 0) return;
    for (auto* car : cars->Children()) StrikeWhoIsNear(Flat(car->Position()), width, secondsBetweenStrikes);
}
