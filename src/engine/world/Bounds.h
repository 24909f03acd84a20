#pragma once

#include <glm/glm.hpp>

/// A box that is aligned with the axes of the world.
struct Bounds {
    glm::vec3 centre{0};
    glm::vec3 extents{0};  ///< half of the size along each axis

    glm::vec3 Min() const { return centre - extents; }
    glm::vec3 Max() const { return centre + extents; }
    glm::vec3 Size() const { return extents * 2.f; }
    bool Intersects(const Bounds& other) const {
        return glm::all(glm::lessThanEqual(glm::abs(centre - other.centre), extents + other.extents));
    }
    bool operator==(const Bounds&) const = default;
};
