#pragma once

#include "abilities/bullets/Bullet.h"

/// A shot's movement in one frame, before collisions.
struct Flight {
    glm::vec3 velocity;
    glm::vec3 face;        ///< its direction afterwards
    bool arrives = false;  ///< it reaches its destination point
    bool mayHit = true;    ///< false for shots that fly over everything to a mark on the ground
};

/// Turns the shot towards the target that it follows, and returns its movement. `seconds` must be more than 0.
Flight FlyOn(Bullet&, float seconds);

/// The length of a way as shots count it: depth counts less, as in the slanted view of the arena.
float GroundMagnitude(glm::vec3 way);
