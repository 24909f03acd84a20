/*
 * Computes where rays and shapes meet. Rays are turned into the shape's own axes and solved by
 * formula, as a box or a capsule. For two shapes, Nearest() lets Bullet compare the cores and then
 * accounts for the radii, and Sweep() calls it repeatedly to move one shape towards the other.
 */
#include "engine/physics/Shape.h"

#include <BulletCollision/NarrowPhaseCollision/btGjkEpa3.h>

#include <cmath>

/// Moving shapes stop at this distance from a surface, since the normal can't be determined for shapes that touch.
static constexpr float stopDistance = 0.002f;

// Adds up how far each turned axis reaches. A cube with half size 1, turned by 45 degrees about y,
// reaches 0.71 + 0.71 = 1.41 along x.
Bounds Shape::Around() const {
    glm::vec3 reach(radius);
    for (int i = 0; i < 3; ++i) reach += glm::abs(axes[i]) * half[i];
    return {centre, reach};
}

// ---- rays

static std::optional<Touch> RayIntoBox(glm::vec3 half, glm::vec3 from, glm::vec3 direction) {
    float entry = 0, exit = std::numeric_limits<float>::infinity();
    int side = -1;
    for (int i = 0; i < 3; ++i) {
        // A parallel ray never crosses these two sides, so it either misses the box or isn't
        // limited by them. This also avoids a division by 0.
        if (direction[i] == 0) {
            if (std::abs(from[i]) > half[i]) return {};
            continue;
        }
        float middle = -from[i] / direction[i], depth = std::abs(half[i] / direction[i]);
        if (middle - depth > entry) {
            entry = middle - depth;
            side = i;
        }
        exit = std::min(exit, middle + depth);
    }
    // No side was entered after the start, so the ray starts inside or the box lies behind it.
    // With half size 1, a ray from x = -3 along x enters at 2 and leaves at 4.
    if (side < 0 || entry > exit) return {};
    glm::vec3 normal(0);
    normal[side] = direction[side] > 0 ? -1.f : 1.f;
    return Touch{entry, {}, normal};
}

static std::optional<Touch> RayIntoCapsule(float half, float radius, glm::vec3 from, glm::vec3 direction) {
    float height = from.y;  // the height at which the ray enters the capsule's cylinder, as if that were endless
    if (float flat = glm::length(glm::vec2(direction.x, direction.z)); flat > 1e-6f) {
        glm::vec2 way = glm::vec2(direction.x, direction.z) / flat, start(from.x, from.z);
        float middle = -glm::dot(start, way), missed = start.x * way.y - start.y * way.x;
        if (std::abs(missed) > radius) return {};
        // `middle` and the root are measured in the plane seen from above; dividing by `flat`
        // turns them into a distance along the ray.
        float entry = (middle - std::sqrt(radius * radius - missed * missed)) / flat;
        height += entry * direction.y;
        if (std::abs(height) <= half) {
            // The capsule is convex, so a ray that entered it behind the start can't enter again.
            if (entry < 0) return {};
            glm::vec3 at = from + direction * entry;
            return Touch{entry, {}, glm::vec3(at.x, 0, at.z) / radius};
        }
    }
    glm::vec3 start = from - glm::vec3(0, std::copysign(half, height), 0);  // relative to the centre of the round end
    float middle = -glm::dot(start, direction), missed = glm::length(start + direction * middle);
    // Both a miss and an entry behind the start become negative and are rejected together.
    float entry = missed > radius ? -1 : middle - std::sqrt(radius * radius - missed * missed);
    if (entry < 0) return {};
    return Touch{entry, {}, (start + direction * entry) / radius};
}

std::optional<Touch> RayInto(const Shape& shape, glm::vec3 from, glm::vec3 direction, float length) {
    // Multiplying a vector by the matrix from the left applies its transpose, which undoes the
    // rotation as long as the axes are perpendicular and of length 1. Distances stay the same.
    glm::vec3 inner = (from - shape.centre) * shape.axes, way = direction * shape.axes;
    // A shape with a radius is treated as a ball or an upright capsule, of whose core only
    // `half.y` is used.
    auto touch =
        shape.radius > 0 ? RayIntoCapsule(shape.half.y, shape.radius, inner, way) : RayIntoBox(shape.half, inner, way);
    if (!touch || touch->distance > length) return {};
    touch->point = from + direction * touch->distance;
    touch->normal = shape.axes * touch->normal;
    return touch;
}

// ---- shapes against shapes

static btVector3 Bt(glm::vec3 v) {
    return {v.x, v.y, v.z};
}
static glm::vec3 Glm(const btVector3& v) {
    return {v.x(), v.y(), v.z()};
}

namespace {

/// The core of a shape, in the form that Bullet's search for the nearest points needs.
struct Core {
    explicit Core(const Shape& shape) : half(shape.half) {
        at.setOrigin(Bt(shape.centre));
        // Bullet's matrix is indexed by rows, glm's by columns.
        for (int i = 0; i < 3; ++i) at.getBasis()[i] = Bt({shape.axes[0][i], shape.axes[1][i], shape.axes[2][i]});
    }
    // Returns the corner of the core that is furthest in the direction `d`. The radius is left out
    // on purpose, as Nearest() adds it.
    btVector3 getLocalSupportWithMargin(const btVector3& d) const {
        return {std::copysign(half.x, d.x()), std::copysign(half.y, d.y()), std::copysign(half.z, d.z())};
    }
    const btTransform& getWorldTransform() const { return at; }

    glm::vec3 half;
    btTransform at;
};

}  // namespace

Touch Nearest(const Shape& shape, const Shape& other) {
    Core a(shape), b(other);
    btVector3 guess = Bt(shape.centre - other.centre);
    btGjkEpaSolver3::sResults found;
    Touch touch{0, other.centre, {0, 1, 0}};
    if ((btGjkEpaSolver3_Distance(a, b, guess, found) && found.distance > 1e-5f) ||
        (btGjkEpaSolver3_Penetration(a, b, guess, found) && found.distance < -1e-5f)) {
        touch.distance = found.distance;
        // When the cores overlap, both the difference and the distance change sign, so the normal
        // points from `other` to `shape` in either case.
        touch.normal = Glm(found.witnesses[0] - found.witnesses[1]) / found.distance;
        touch.point = Glm(found.witnesses[1]);
    }
    touch.point += touch.normal * other.radius;
    // Balls of radius 0.5 and 1 whose centres are 2 apart get the distance 0.5; at 1 apart it is
    // -0.5.
    touch.distance -= shape.radius + other.radius;
    return touch;
}

std::optional<Touch> Sweep(Shape moving, glm::vec3 direction, float length, const Shape& other) {
    glm::vec3 start = moving.centre;
    float gone = 0;
    Touch touch{};
    for (int i = 0; i < 32; ++i) {  // each round moves the shape as far as it certainly can without touching
        touch = Nearest(moving, other);
        float approach = -glm::dot(direction, touch.normal);
        // A shape that moves along the surface or away from it can't be stopped by it, even if
        // they overlap.
        if (approach < 1e-3f) return {};
        if (touch.distance <= stopDistance * 1.1f) break;
        // The gap closes only by the part of the movement that faces the surface: a gap of 0.502
        // at an approach of 0.5 allows (0.502 - 0.002) / 0.5 = 1 unit.
        gone += (touch.distance - stopDistance) / approach;
        if (gone > length) return {};
        moving.centre = start + direction * gone;
    }
    touch.distance = gone;
    return touch;
}
