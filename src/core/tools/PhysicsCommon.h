#pragma once

#include "engine/world/Object.h"

struct PhysicsCommon {
    /// The velocity at which something thrown from the object lands on the target: the faster, the flatter its way.
    static glm::vec3 FindParabolaVelocity(const Object&, glm::vec3 target, float speed);
};
