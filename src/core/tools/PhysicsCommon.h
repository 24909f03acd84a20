#pragma once

#include "engine/world/Object.h"

struct PhysicsCommon {
    /// Returns the velocity with which something must be thrown from the object to land on the target. The higher
    /// `speed`, the flatter its curve.
    static glm::vec3 FindParabolaVelocity(const Object&, glm::vec3 target, float speed);
};
