/*
 * Shifts colours of one hue towards another, by comparing how they differ from grey.
 */
#include "engine/draw/Dye.h"

#include <algorithm>
#include <glm/glm.hpp>

static glm::vec3 Channels(Colour colour) {
    return {colour.r, colour.g, colour.b};
}

/// The difference between a colour and the grey of the same brightness.
static glm::vec3 Hue(Colour colour) {
    return Channels(colour) - (colour.r + colour.g + colour.b) / 3;
}

float Dye::Suits(Colour colour) const {
    glm::vec3 own = Hue(colour), wanted = Hue(from);
    float strength = glm::length(own), ofWanted = glm::length(wanted);
    // Near grey there is no direction to compare, and the division would fail at 0.
    return strength > 0.01f && ofWanted > 0.01f ? glm::dot(own, wanted) / (strength * ofWanted) : 0;
}

Colour Dye::On(Colour colour) const {
    float part = glm::smoothstep(0.75f, 0.92f, Suits(colour));
    if (part <= 0) return colour;
    // Paler colours change less: a hue half as strong as that of `from` takes half of the step.
    part *= std::min(glm::length(Hue(colour)) / glm::length(Hue(from)), 1.f);
    glm::vec3 dyed = glm::clamp(Channels(colour) + (Channels(to) - Channels(from)) * part, 0.f, 1.f);
    return {dyed.x, dyed.y, dyed.z, colour.a};
}
