#pragma once

#include <optional>

#include "engine/world/Bounds.h"

/// What collides: a box with rounded edges. A ball has no core, only the rounding; the core of a capsule is a line.
struct Shape {
    glm::vec3 centre{0};
    glm::mat3 axes{1};
    glm::vec3 half{0};  ///< of the core
    float radius = 0;   ///< of the rounding

    Bounds Around() const;
};

/// Where something meets a shape: how far away that is, the point, and where the surface looks.
struct Touch {
    float distance;
    glm::vec3 point, normal;
};

/// Where a ray enters the shape; nothing when it starts inside. `direction` has length 1, here and below.
std::optional<Touch> RayInto(const Shape&, glm::vec3 from, glm::vec3 direction, float length);

/// The point of `other` that is nearest to `shape`, and where to from there. A negative distance: so deep they overlap.
Touch Nearest(const Shape& shape, const Shape& other);

/// Where `moving` is stopped by `other`, a hair before they touch. What it already overlaps stops it only on its way
/// further in.
std::optional<Touch> Sweep(Shape moving, glm::vec3 direction, float length, const Shape& other);
