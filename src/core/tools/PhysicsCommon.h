#pragma once

#include "engine/world/Object.h"

struct PhysicsCommon {
    /// Returns the velocity with which the object must throw something so that it lands on the target, which must be in
    /// front of the object. From 1 to 35, `speed` makes the curve flatter. No code of the game uses it.
    static glm::vec3 FindParabolaVelocity(const Object&, glm::vec3 target, float speed);
};
