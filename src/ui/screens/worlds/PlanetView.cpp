/*
 * Turns the tweened fields into the planet's place, size, tilt, tint and wind, once a frame.
 */
#include "ui/screens/worlds/PlanetView.h"

#include <algorithm>

constexpr float stepOfShown = 0.4f, rollDegrees = 130, rockShare = 0.5f, farScale = 0.4f;
constexpr glm::vec2 farPlace{860, -260};

void PlanetView::OnLateFrame() {
    // Maps 0.4 to 0 and 1 to 1. At 0.7 `away` is 0.5: a coming planet is then 430 to the right, 65
    // down the y axis and at scale 0.7.
    float away = std::clamp((Step.x - stepOfShown) / (1 - stepOfShown), 0.f, 1.f), side = isComing ? 1 : -1;
    if (away < 0.001f) away = 0;
    body->Owner().SetActive(away < 1);
    body->motion = {.move = {side * away * farPlace.x, away * away * farPlace.y},
                    .scale = glm::vec2(glm::mix(1.f, farScale, away)),
                    .turn = (angle - Rotation) * rockShare - side * away * rollDegrees};

    // Progress 3 gives 0, progress 0 gives a half and -3 gives 1, the full hard mode colour.
    float hardModePart = (normalProgress - TransitionProgress) / (normalProgress - hardProgress);
    picture->colour = Mix({}, SaturationColor, std::clamp(hardModePart, 0.f, 1.f));

    wind->Owner().SetActive(Twirl > 0.01f);
    wind->colour.a = std::min(Twirl, 1.f);
}
