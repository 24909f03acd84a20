/*
 * Runs a particle emitter on a canvas, with the rectangle's size added to the area where particles
 * start and their positions taken relative to its centre when drawn.
 */
#include "engine/ui/effects/Particles.h"

#include <cmath>

#include "engine/ui/Rectangle.h"

Particles::Particles() {
    realTime = true;
    speed = {200, 500};
    scale = {20, 40};
}

void Particles::OnEnable() {
    if (playsAtOnce) Play();
}

glm::vec3 Particles::Direction() {
    float angle = std::atan2(towards.y, towards.x) + glm::radians(Between({-spread, spread}));
    return {std::cos(angle), std::sin(angle), 0};
}

glm::vec3 Particles::Area() const {
    auto* rectangle = Rectangle::Of(&Owner());
    return area + glm::vec3(rectangle ? rectangle->Size() : glm::vec2(0), 0);
}

void Particles::Draw(Batch& batch, const Rect& box, float opacity) {
    // Particles count y upwards, the box downwards, hence the minus.
    for (auto& one : particles)
        DrawOne(batch, one, box.Centre() + glm::vec2(one.at.x, -one.at.y), 1, Fade(colour, opacity), 1);
}
