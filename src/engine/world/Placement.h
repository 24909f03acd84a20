#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

/// Position, rotation and scale. x points to the right, y up, z forwards.
struct Placement {
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};

    glm::vec3 PointOut(glm::vec3 inner) const { return position + rotation * (scale * inner); }
    glm::vec3 PointIn(glm::vec3 outer) const;
    /// Converts a placement that is relative to this one, such as a child's, to the coordinates in which this one is
    /// given. In() does the reverse.
    Placement Out(const Placement& inner) const;
    Placement In(const Placement& outer) const;
    bool operator==(const Placement&) const = default;
};

/// Returns the rotation by these angles around x, y and z, in degrees. It rotates around z first, then x, then y.
glm::quat FromAngles(glm::vec3 degrees);
/// Converts a rotation to the angles for FromAngles(), each from 0 to 360.
glm::vec3 ToAngles(glm::quat);
/// Returns the rotation that looks along `direction`. If that is zero, returns the rotation that changes nothing.
glm::quat LookAlong(glm::vec3 direction, glm::vec3 up = {0, 1, 0});
/// Returns a vector of length 1, or zero for a zero vector.
glm::vec3 Normalized(glm::vec3);
glm::vec3 Flat(glm::vec3);  ///< returns the vector with y = 0
