#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

/// Where something stands, how it is turned and how large it is. x right, y up, z forward.
struct Placement {
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};

    glm::vec3 PointOut(glm::vec3 inner) const { return position + rotation * (scale * inner); }
    glm::vec3 PointIn(glm::vec3 outer) const;
    /// Converts a placement inside this one to what it is outside.
    Placement Out(const Placement& inner) const;
    Placement In(const Placement& outer) const;
    bool operator==(const Placement&) const = default;
};

/// Degrees around x, y and z; the turn around y is the outermost, the one around z the innermost.
glm::quat FromAngles(glm::vec3 degrees);
/// The angles that FromAngles would need, each from 0 to 360.
glm::vec3 ToAngles(glm::quat);
/// The rotation that faces along `direction`; none when that is zero.
glm::quat LookAlong(glm::vec3 direction, glm::vec3 up = {0, 1, 0});
/// A zero vector stays zero.
glm::vec3 Normalized(glm::vec3);
glm::vec3 Flat(glm::vec3);  ///< without its height
