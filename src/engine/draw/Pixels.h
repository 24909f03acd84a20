#pragma once

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>
#include <memory>
#include <vector>

#include "engine/draw/Colour.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Rect.h"

/// Paints a picture pixel by pixel on the processor. The result is exact and smooth, but slow: use it only for pictures
/// that are kept.
class Pixels {
public:
    /// `area` is in pixels and needn't begin at 0, 0. All functions use the same coordinates.
    explicit Pixels(const Rect& area)
        : from(glm::floor(area.at)), size(glm::max(glm::ivec2(glm::ceil(area.End())) - from, 1)) {
        dots.resize(std::size_t(size.x * size.y), {0, 0, 0, 0});
    }

    Rect Area() const { return {from, size}; }

    /// Paints over each pixel of a rectangle. `colourAt` returns the colour for the centre of a pixel.
    template <class ColourAt>
    void Paint(const Rect& where, ColourAt&& colourAt) {
        EachIn(where, [&](glm::vec2 at, std::size_t i) { Over(i, colourAt(at)); });
    }
    /// Calls `visit` for each pixel of an area, with its centre and its index, for callers that have their own data for
    /// each pixel.
    template <class Visit>
    void EachIn(const Rect& where, Visit&& visit) {
        glm::ivec2 first = glm::max(glm::ivec2(glm::floor(where.at)), from),
                   last = glm::min(glm::ivec2(glm::ceil(where.End())), from + size);
        for (int y = first.y; y < last.y; ++y)
            for (int x = first.x; x < last.x; ++x)
                visit(glm::vec2(x, y) + 0.5f, std::size_t((y - from.y) * size.x + x - from.x));
    }
    void Over(std::size_t i, Colour colour) {
        Colour& dot = dots[i];
        float under = 1 - colour.a;
        dot = {colour.r * colour.a + dot.r * under, colour.g * colour.a + dot.g * under,
               colour.b * colour.a + dot.b * under, colour.a + dot.a * under};
    }

    /// Paints a rectangle with round corners. Its colour changes from `top` to `bottom`.
    void Panel(const Rect&, float radius, Colour top, Colour bottom);
    /// Paints two circles and everything between them.
    void Capsule(glm::vec2 a, float radiusA, glm::vec2 b, float radiusB, Colour);
    void Circle(glm::vec2 centre, float radius, Colour colour) { Capsule(centre, radius, centre, radius, colour); }
    /// Paints an ellipse of light or shadow that is strongest in the middle and fades out towards its edge.
    void Glow(glm::vec2 centre, glm::vec2 radii, Colour);

    /// Creates the picture. Transparent pixels at its sides are cut off, so Area() may become smaller.
    std::shared_ptr<Picture> Finish();

private:
    void Trim();

    glm::ivec2 from, size;
    std::vector<Colour> dots;  // colours multiplied by their opacity
};

/// Returns how much of a pixel a shape covers, 0 to 1. `distance` is from the pixel's centre to the edge of the shape,
/// negative inside.
inline float Covered(float distance) {
    return std::clamp(0.5f - distance, 0.f, 1.f);
}
float DistanceToRect(glm::vec2 point, const Rect&, float radius);

/// The outline of two circles and everything between them. Prepared for measuring the distance of many points.
class CapsuleEdge {
public:
    CapsuleEdge(glm::vec2 a, float radiusA, glm::vec2 b, float radiusB);
    Rect Bounds() const { return {first, last - first}; }

    float Distance(glm::vec2 point) const {
        glm::vec2 to = point - a;
        if (isCircle) return glm::length(to) - radiusA;
        glm::vec2 q = glm::vec2(std::abs(to.x * along.y - to.y * along.x), glm::dot(to, along)) * perSquare;
        float part = side.x * q.y - side.y * q.x;
        if (part < 0) return glm::length(to) - radiusA;
        if (part > side.x) return glm::length(to - along) - radiusB;
        return glm::dot(side, q) - radiusA;
    }

private:
    glm::vec2 a, along, side{0}, first, last;
    float radiusA, radiusB, perSquare = 0;
    bool isCircle = false;
};
