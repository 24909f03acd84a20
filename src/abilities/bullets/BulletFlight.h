#pragma once

#include "abilities/bullets/Bullet.h"

/// The movement of a shot in one frame, before collisions are checked.
struct Flight {
    glm::vec3 velocity;
    glm::vec3 face;        ///< direction in which the shot faces after the movement
    bool arrives = false;  ///< true: the shot reaches its destination in this frame
    bool mayHit = true;    ///< false for shots that fly over everything, to a circle on the ground
};

/// Calculates how the shot moves in the next `seconds`, which must be more than 0. Its position isn't changed yet.
Flight FlyOn(Bullet&, float seconds);

/// Length of a vector on the ground. Distances along the z axis count less, because they look shorter to the player.
float GroundMagnitude(glm::vec3 way);
