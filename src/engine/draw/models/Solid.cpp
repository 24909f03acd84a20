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

/// How far the surface of a ball rises above its middle at the point, squared; negative when the ball doesn't reach the
/// point. The ball is the one at `part` of the way from a to b.
float Solid::SquaredHeight(float part, float slope, float start) const {
    return (square * part + slope) * part + start;
}

/// Finds the place of the ball whose surface is nearest to the viewer at the point, of all balls between the two ends.
float Solid::Nearest(float slope, float start) const {
    if (more == 0 && along == glm::vec3(0)) return 0;  // a single ball, as most are
    float spread = slope * slope - 4 * square * start, tilt = along.z * along.z - square;
    float best = 0, nearest = -1e9f;
    auto consider = [&](float part) {
        float squaredHeight = SquaredHeight(part, slope, start),
              depth = along.z * part + std::sqrt(std::max(squaredHeight, 0.f));
        if (squaredHeight < 0)
            depth = squaredHeight - 1e6f;  // the ball doesn't reach the point: far behind all that do
        if (depth > nearest) nearest = depth, best = part;
    };
    if (std::abs(square) > 1e-3f && spread >= 0 && tilt > 0)
        consider(std::clamp((-slope - along.z * std::sqrt(spread / tilt)) / (2 * square), 0.f, 1.f));
    if (square < -1e-3f) {
        if (nearest < -1e5f) consider(std::clamp(-slope / (2 * square), 0.f, 1.f));
    } else {  // seen from here, one end lies within the other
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
