/*
 * Stores paths as steps and turns them into polylines in pixels. Arcs become cubic curves as soon
 * as they are added, so InPixels has just moves, lines, curves and closings to deal with. It
 * transforms the points first and splits the curves afterwards, which is why the number of pieces
 * suits the size on the screen.
 */
#include "engine/draw/vector/Path.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <utility>

void Path::CurveTo(glm::vec2 firstControl, glm::vec2 secondControl, glm::vec2 end) {
    steps.insert(steps.end(),
                 {{Step::ControlPoint, firstControl}, {Step::ControlPoint, secondControl}, {Step::Line, end}});
}

/// Approximates the arc by a curve for each quarter of the ellipse.
void Path::Arc(glm::vec2 centre, const glm::mat2& axes, float from, float sweep) {
    // The 0.01 keeps a rounding error from adding a fifth piece to a full circle. For a quarter,
    // `pull` is tan(22.5°) * 4 / 3, about 0.552 of the radius.
    const int pieces = std::max(1, int(std::ceil(std::abs(sweep) / glm::half_pi<float>() - 0.01f)));
    const float step = sweep / float(pieces), pull = std::tan(step / 4) * 4 / 3;
    auto heading = [&](int i) { return glm::vec2(std::cos(from + step * float(i)), std::sin(from + step * float(i))); };
    auto pulled = [&](glm::vec2 at, float by) { return centre + axes * (at + glm::vec2(-at.y, at.x) * by); };
    for (int i = 0; i < pieces; ++i) {
        glm::vec2 first = heading(i), last = heading(i + 1);
        CurveTo(pulled(first, pull), pulled(last, -pull), pulled(last, 0));
    }
}

static bool IsSamePlace(glm::vec2 a, glm::vec2 b) {
    return glm::dot(a - b, a - b) < 1e-4f;
}

void Polyline::Extend(glm::vec2 point) {
    if (!IsSamePlace(points.back(), point)) points.push_back(point);
}

static void ExtendByCurve(Polyline& line, glm::vec2 b, glm::vec2 c, glm::vec2 d) {
    const glm::vec2 a = line.points.back(), firstBend = a - 2.f * b + c, secondBend = b - 2.f * c + d;
    const float bend = std::max(glm::length(firstBend), glm::length(secondBend));
    // A chord over one of n pieces is at most 0.75 * bend / n² away from the curve. A bend of 3
    // pixels gives the root of 56.25, 7.5, so 8 pieces.
    const float pieces = std::min(std::ceil(std::sqrt(0.75f * bend / curveTolerance)), 200.f);
    for (float i = 1; i < pieces; ++i) {
        float part = i / pieces;
        line.Extend(a + part * (3.f * (b - a) + part * (3.f * firstBend + part * (secondBend - firstBend))));
    }
    line.Extend(d);
}

std::vector<Polyline> Path::InPixels(const glm::mat3x2& toPixels) const {
    std::vector<Polyline> lines;
    auto at = [&](std::size_t i) { return toPixels * glm::vec3(steps[i].point, 1); };
    glm::vec2 start = toPixels[2];
    bool isDown = false;
    for (std::size_t i = 0; i < steps.size(); ++i) {
        if (steps[i].kind == Step::Move) {
            start = at(i), isDown = false;
            continue;
        }
        // A polyline begins with the first step that draws, so a move alone leaves nothing behind.
        // After a Close, the next one begins at the same `start`.
        if (!std::exchange(isDown, true)) {
            lines.emplace_back().points.reserve(32);
            lines.back().points.push_back(start);
        }
        auto& line = lines.back();
        if (steps[i].kind == Step::Line) {
            line.Extend(at(i));
        } else if (steps[i].kind == Step::ControlPoint) {
            ExtendByCurve(line, at(i), at(i + 1), at(i + 2));
            i += 2;
        } else {
            // The line back to the start is implied by `closed`; a repeated start point would add
            // a leg without length.
            if (line.points.size() > 1 && IsSamePlace(line.points.back(), start)) line.points.pop_back();
            line.closed = true, isDown = false;
        }
    }
    return lines;
}
