/*
 * Converts placements between the coordinates of a parent and those of its child, and rotations to
 * and from angles. Going out scales, rotates and then shifts; going in undoes these steps in
 * reverse order.
 */
#include "engine/world/Placement.h"

#include <cmath>

static glm::vec3 Divide(glm::vec3 a, glm::vec3 b) {
    // An axis with scale 0 has lost its value, so it yields 0 instead of infinity or NaN.
    auto safe = [](float x, float y) { return y == 0 ? 0 : x / y; };
    return {safe(a.x, b.x), safe(a.y, b.y), safe(a.z, b.z)};
}

glm::vec3 Placement::PointIn(glm::vec3 outer) const {
    return Divide(glm::inverse(rotation) * (outer - position), scale);
}

Placement Placement::Out(const Placement& inner) const {
    return {PointOut(inner.position), rotation * inner.rotation, scale * inner.scale};
}

Placement Placement::In(const Placement& outer) const {
    return {PointIn(outer.position), glm::inverse(rotation) * outer.rotation, Divide(outer.scale, scale)};
}

glm::quat FromAngles(glm::vec3 degrees) {
    glm::vec3 r = glm::radians(degrees);
    return glm::angleAxis(r.y, glm::vec3(0, 1, 0)) * glm::angleAxis(r.x, glm::vec3(1, 0, 0)) *
           glm::angleAxis(r.z, glm::vec3(0, 0, 1));
}

glm::vec3 ToAngles(glm::quat q) {
    glm::vec3 forward = q * glm::vec3(0, 0, 1);
    // Rounding can push the value slightly beyond 1, where asin gives NaN. Looking down gives a
    // positive pitch: forward.y = -0.5 is 30 degrees.
    float pitch = std::asin(glm::clamp(-forward.y, -1.f, 1.f));
    glm::vec3 angles;
    if (std::abs(forward.y) > 0.99999f) {  // straight up or down, yaw and roll are the same: only yaw is used
        glm::vec3 right = q * glm::vec3(1, 0, 0);
        angles = {pitch, std::atan2(-right.z, right.x), 0};
    } else {
        glm::quat level = FromAngles(glm::degrees(glm::vec3(pitch, std::atan2(forward.x, forward.z), 0)));
        // With yaw and pitch taken off, only the turn around z is left, and the angle of the right
        // vector is the roll.
        glm::vec3 right = glm::inverse(level) * (q * glm::vec3(1, 0, 0));
        angles = {pitch, std::atan2(forward.x, forward.z), std::atan2(right.y, right.x)};
    }
    angles = glm::degrees(angles);
    for (int i = 0; i < 3; ++i)
        if (angles[i] < 0) angles[i] += 360;
    return angles;
}

glm::quat LookAlong(glm::vec3 direction, glm::vec3 up) {
    glm::vec3 forward = Normalized(direction);
    if (forward == glm::vec3(0)) return {1, 0, 0, 0};
    glm::vec3 right = Normalized(glm::cross(up, forward));
    if (right == glm::vec3(0)) {  // `direction` is parallel to `up`
        const bool isUpright = Normalized(Flat(forward)) == glm::vec3(0);
        // Ends after one more call, since a direction that isn't vertical can't be parallel to y.
        if (!isUpright) return LookAlong(forward, {0, 1, 0});
        return FromAngles({forward.y > 0 ? -90 : 90, 0, 0});
    }
    return glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward));
}

glm::vec3 Normalized(glm::vec3 v) {
    float length = glm::length(v);
    // Vectors up to this length count as zero too, because their direction would mostly be
    // rounding error.
    return length > 1e-5f ? v / length : glm::vec3(0);
}

glm::vec3 Flat(glm::vec3 v) {
    return {v.x, 0, v.z};
}
