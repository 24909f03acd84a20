/*
 * Builds convex outlines from arcs. Corners follow in order of growing angle, which is clockwise
 * with y down, and straight edges arise between the end of one arc and the start of the next.
 */
#include "engine/draw/Outline.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

static const float circle = glm::two_pi<float>();

static int CornersOf(float radius) {
    // Grows with the radius at first, then with its root: 10 gives 14 corners, 100 gives 45
    // instead of 95.
    return std::clamp(int(5 + radius * 0.9f), 8, std::max(28, int(4.5f * std::sqrt(radius))));
}

static void AddArc(Outline& outline, glm::vec2 centre, glm::vec2 radii, float from, float to, int steps) {
    // Includes both ends, so it adds steps + 1 corners.
    for (int i = 0; i <= steps; ++i) {
        float angle = from + (to - from) * float(i) / float(steps);
        outline.push_back(centre + radii * glm::vec2(std::cos(angle), std::sin(angle)));
    }
}

Outline Ellipse(glm::vec2 centre, glm::vec2 radii, float scale) {
    int corners = CornersOf(std::max(radii.x, radii.y) * scale);
    Outline outline;
    outline.reserve(std::size_t(corners));
    // Stops one corner before the full circle, so the first isn't repeated.
    AddArc(outline, centre, radii, 0, circle * float(corners - 1) / float(corners), corners - 1);
    return outline;
}

Outline RoundedRect(const Rect& rect, float radius, float scale) {
    radius = std::min({radius, rect.size.x / 2, rect.size.y / 2});
    if (radius <= 0) return {rect.at, {rect.End().x, rect.at.y}, rect.End(), {rect.at.x, rect.End().y}};
    int steps = std::max(CornersOf(radius * scale) / 4, 2);
    glm::vec2 from = rect.at + radius, to = rect.End() - radius;
    Outline outline;
    outline.reserve(std::size_t(steps + 1) * 4);
    // Begins at the top right, whose arc runs from -90 to 0 degrees.
    const glm::vec2 centres[] = {{to.x, from.y}, to, {from.x, to.y}, from};
    for (int i = 0; i < 4; ++i)
        AddArc(outline, centres[i], glm::vec2(radius), circle / 4 * float(i - 1), circle / 4 * float(i), steps);
    return outline;
}

Outline Hull(glm::vec2 a, float radiusA, glm::vec2 b, float radiusB, float scale) {
    float apart = glm::distance(a, b);
    if (apart <= std::abs(radiusA - radiusB) + 0.01f)  // one circle is inside the other, so only the larger one counts
        return radiusA > radiusB ? Ellipse(a, glm::vec2(radiusA), scale) : Ellipse(b, glm::vec2(radiusB), scale);
    float heading = std::atan2(b.y - a.y, b.x - a.x);
    // Equal radii give 90 degrees, two half circles. Radii 3 and 1 at a distance of 4 give 60, so
    // b gets an arc of 120 degrees and a the other 240.
    float half = std::acos(std::clamp((radiusA - radiusB) / apart, -1.f, 1.f));  // half the angle of the arc around b
    int steps = CornersOf(std::max(radiusA, radiusB) * scale) / 2 + 2;
    Outline outline;
    outline.reserve(std::size_t(steps + 1) * 2);
    AddArc(outline, b, glm::vec2(radiusB), heading - half, heading + half, steps);
    AddArc(outline, a, glm::vec2(radiusA), heading + half, heading + circle - half, steps);
    return outline;
}
