#pragma once

#include "abilities/bullets/Bullet.h"

/// A shot's way through one frame, as if nothing were in it.
struct Flight {
    glm::vec3 velocity;
    glm::vec3 face;        ///< where it looks afterwards
    bool arrives = false;  ///< at the point it flies to
    bool mayHit = true;    ///< what it meets on the way; a lob with a mark on the ground passes over all
};

/// Turns the shot towards what it follows, and says how it flies on. `seconds` are more than 0.
Flight FlyOn(Bullet&, float seconds);

/// How far apart two places are for shots: depth counts less, as it is seen from above.
float GroundMagnitude(glm::vec3 way);
