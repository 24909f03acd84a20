#pragma once

#include <optional>

#include "engine/world/Bounds.h"

/// The shape of a collider: a box with rounded edges. The box inside the rounding is the core. For a ball, the core is
/// a point; for a capsule, it is a line.
struct Shape {
    glm::vec3 centre{0};
    glm::mat3 axes{1};
    glm::vec3 half{0};  ///< half the size of the core
    float radius = 0;   ///< radius of the rounding

    Bounds Around() const;
};

/// Where a ray or a shape meets another shape: the distance to this point, the point, and the surface's normal.
struct Touch {
    float distance;
    glm::vec3 point, normal;
};

/// Returns where a ray enters the shape; nothing if it starts inside. `direction` must have the length 1, also for
/// Sweep().
std::optional<Touch> RayInto(const Shape&, glm::vec3 from, glm::vec3 direction, float length);

/// Returns the point of `other` that is nearest to `shape`, and the direction from there. If they overlap, the distance
/// is negative: the depth of the overlap.
Touch Nearest(const Shape& shape, const Shape& other);

/// Returns where `other` stops the shape `moving`, shortly before they touch. If they overlap at the start, `moving`
/// can move out, but not further in.
std::optional<Touch> Sweep(Shape moving, glm::vec3 direction, float length, const Shape& other);
