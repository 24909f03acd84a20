#pragma once

#include "engine/world/Object.h"

struct PhysicsCommon {
    /// Throws something from the object so that it lands on the target: the faster, the flatter.
    static glm::vec3 FindParabolaVelocity(const Object&, glm::vec3 target, float speed);
};
