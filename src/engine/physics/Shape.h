#pragma once

#include <optional>

#include "engine/world/Bounds.h"

/// The shape of a collider: a box with rounded edges. A ball has no core, only the rounding; the core of a capsule is a
/// line.
struct Shape {
    glm::vec3 centre{0};
    glm::mat3 axes{1};
    glm::vec3 half{0};  ///< of the core
    float radius = 0;   ///< of the rounding

    Bounds Around() const;
};

/// Where something meets a shape: the distance to there, the point, and the direction of the surface.
struct Touch {
    float distance;
    glm::vec3 point, normal;
};

/// Where a ray enters the shape; nothing when it starts inside. `direction` has length 1, here and below.
std::optional<Touch> RayInto(const Shape&, glm::vec3 from, glm::vec3 direction, float length);

/// The point of `other` that is nearest to `shape`, and the direction from there. A negative distance is the depth of
/// an overlap.
Touch Nearest(const Shape& shape, const Shape& other);

/// Where `moving` is stopped by `other`, just before they touch. What it already overlaps only stops it from going
/// further in.
std::optional<Touch> Sweep(Shape moving, glm::vec3 direction, float length, const Shape& other);
