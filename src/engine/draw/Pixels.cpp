/*
 * Computes shapes from distances: each pixel's distance to an outline becomes its coverage, which
 * fades the colour that Paint() lays over the pixel. The colours collect in `dots`, multiplied by
 * their opacity. Finish() trims the empty sides, divides the opacity out again and writes the
 * result into a picture.
 */
#include "engine/draw/Pixels.h"

#include "engine/draw/raster/Dots.h"

// Negative inside. For a rectangle of 10 x 6 with radius 2, the centre gives `out` = (-3, -1), so
// 0 - 1 - 2 = -3: the nearest edge is 3 away. The radius is capped at half the shorter side.
float DistanceToRect(glm::vec2 point, const Rect& rect, float radius) {
    radius = std::min({radius, rect.size.x / 2, rect.size.y / 2});
    glm::vec2 out = glm::abs(point - rect.Centre()) - rect.size * 0.5f + radius;
    return glm::length(glm::max(out, glm::vec2(0))) + std::min(std::max(out.x, out.y), 0.f) - radius;
}

CapsuleEdge::CapsuleEdge(glm::vec2 a, float radiusA, glm::vec2 b, float radiusB)
    : a(a),
      along(b - a),
      first(glm::min(a - radiusA, b - radiusB)),
      last(glm::max(a + radiusA, b + radiusB)),
      radiusA(radiusA),
      radiusB(radiusB) {
    float square = glm::dot(along, along), less = radiusA - radiusB;
    isCircle = square <= less * less + 1e-4f;  // one circle is inside the other, so only the larger one counts
    if (isCircle) {
        // Distance() then reads only `a` and `radiusA`, so they must describe the larger circle.
        if (radiusB > radiusA) this->a = b, this->radiusA = radiusB;
        return;
    }
    perSquare = 1 / square;
    // The length of the straight edge and the difference of the radii. Radii 8 and 2 at a distance
    // of 10 give {8, 6}.
    side = {std::sqrt(square - less * less), less};
}

void Pixels::Panel(const Rect& rect, float radius, Colour top, Colour bottom) {
    // Coverage ends half a pixel outside the edge, so a margin of 1 holds the whole soft rim.
    Paint(rect.Grown(1), [&](glm::vec2 at) {
        float part = std::clamp((at.y - rect.at.y) / rect.size.y, 0.f, 1.f);
        return Fade(Mix(top, bottom, part), Covered(DistanceToRect(at, rect, radius)));
    });
}

void Pixels::Capsule(glm::vec2 a, float radiusA, glm::vec2 b, float radiusB, Colour colour) {
    CapsuleEdge edge(a, radiusA, b, radiusB);
    Paint(edge.Bounds().Grown(1), [&](glm::vec2 at) { return Fade(colour, Covered(edge.Distance(at))); });
}

void Pixels::Glow(glm::vec2 centre, glm::vec2 radii, Colour colour) {
    Paint({centre - radii, radii * 2.f}, [&](glm::vec2 at) {
        // Without the limit of 1, both factors below would turn negative in the corners, and their
        // product would shine again.
        float out = std::min(glm::length((at - centre) / radii), 1.f);
        return Fade(colour, (1 - out) * (1 - out * out));
    });
}

/// The average colour of half-covered pixels. Transparent pixels get this colour, too, since stretching the picture
/// mixes them into its edges.
static Colour ColourOfEdges(const std::vector<Colour>& dots) {
    Colour sum{0, 0, 0, 0};
    for (auto& dot : dots)
        if (dot.a < 0.9f) sum = {sum.r + dot.r, sum.g + dot.g, sum.b + dot.b, sum.a + dot.a};
    return sum.a > 0 ? Colour{sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, 0} : Colour{0, 0, 0, 0};
}

void Pixels::Trim() {
    // These start values are the wrong way round, so that any visible pixel replaces them. If
    // there is none, `last` stays 0 and the full area is kept.
    glm::ivec2 first = size, last{0};
    for (int y = 0; y < size.y; ++y) {
        auto isClear = [row = dots.data() + y * size.x](int x) { return row[x].a <= 0.012f; };
        int begin = 0, end = size.x;
        while (begin < end && isClear(begin)) ++begin;
        while (begin < end && isClear(end - 1)) --end;
        if (begin < end) first = glm::min(first, {begin, y}), last = glm::max(last, {end, y + 1});
    }
    if (last.x == 0 || last - first == size) return;
    // Moves the rows within the same vector. This works since no pixel moves to a later place than
    // its own.
    auto left = dots.begin();
    for (int y = first.y; y < last.y; ++y) {
        auto row = dots.begin() + y * size.x;
        for (int x = first.x; x < last.x; ++x) *left++ = row[x];
    }
    dots.erase(left, dots.end());
    // Keeps Area() in the caller's coordinates. Pixel indexes from EachIn() don't fit any more.
    from += first;
    size = last - first;
}

std::shared_ptr<Picture> Pixels::Finish() {
    Trim();
    const Dot clear = Packed(ColourOfEdges(dots));
    return Picture::Written(size, [&](const Dots& onto) {
        const Colour* dot = dots.data();
        for (int y = 0; y < size.y; ++y)
            for (Dot *to = onto.Row(y), *end = to + size.x; to != end; ++to, ++dot) {
                // Infinite at an opacity of 0, but then `clear` is chosen.
                const float by = 1 / dot->a;
                *to = dot->a <= 0.002f ? clear : Packed({dot->r * by, dot->g * by, dot->b * by, dot->a});
            }
    });
}
