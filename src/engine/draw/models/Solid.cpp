#include "engine/draw/models/Solid.h"

#include <algorithm>
#include <cmath>

Solid::Solid(glm::vec3 a, float radiusA, glm::vec3 b, float radiusB)
    : edge(a, radiusA, b, radiusB),
      a(a),
      along(b - a),
      radiusA(radiusA),
      more(radiusB - radiusA),
      square(more * more - along.x * along.x - along.y * along.y) {}

/// The solid consists of balls between a and b. Returns how far the surface of one of them rises above its middle at a
/// point, squared; negative if the ball doesn't cover the point. `part` is the ball's position between a and b, 0 to 1.
float Solid::SquaredHeight(float part, float slope, float start) const {
    return (square * part + slope) * part + start;
}

/// Returns the position, 0 to 1, of the ball between a and b whose surface is nearest to the viewer at a point.
float Solid::Nearest(float slope, float start) const {
    if (more == 0 && along == glm::vec3(0)) return 0;  // a and b are equal: a single ball, the most frequent case
    float spread = slope * slope - 4 * square * start, tilt = along.z * along.z - square;
    float best = 0, nearest = -1e9f;
    auto consider = [&](float part) {
        float squaredHeight = SquaredHeight(part, slope, start),
              depth = along.z * part + std::sqrt(std::max(squaredHeight, 0.f));
        if (squaredHeight < 0)
            depth = squaredHeight - 1e6f;  // doesn't cover the point, so it counts as farther than all balls that do
        if (depth > nearest) nearest = depth, best = part;
    };
    if (std::abs(square) > 1e-3f && spread >= 0 && tilt > 0)
        consider(std::clamp((-slope - along.z * std::sqrt(spread / tilt)) / (2 * square), 0.f, 1.f));
    if (square < -1e-3f) {
        if (nearest < -1e5f) consider(std::clamp(-slope / (2 * square), 0.f, 1.f));
    } else {  // on the picture, one end is inside the other: either may be the nearest
        consider(0);
        consider(1);
    }
    return best;
}

Solid::Hit Solid::At(glm::vec2 point) const {
    glm::vec2 off = point - glm::vec2(a);
    float slope = 2 * (radiusA * more + glm::dot(off, glm::vec2(along))),
          start = radiusA * radiusA - glm::dot(off, off);
    float part = Nearest(slope, start), squaredHeight = SquaredHeight(part, slope, start);
    float radius = std::max(radiusA + more * part, 0.01f), height = std::sqrt(std::max(squaredHeight, 0.f));
    glm::vec2 out = (off - glm::vec2(along) * part) / radius;
    if (squaredHeight < 0) out = glm::normalize(out);
    return {a.z + along.z * part + height, {out, height / radius}};
}
