/*
 * Turns points of the world into a line on the screen. Each draw first shifts the points sideways
 * if asked, then either joins neighbours with wide segments or walks along the course and places
 * arrowheads or icons at even distances. Segments on a map come from the sprite cache; the others
 * are drawn as shapes.
 */
#include "engine/draw/arena/LineView.h"

#include <algorithm>

#include "engine/draw/Pixels.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/models/Sprites.h"
#include "engine/world/Placement.h"

glm::vec2 LineView::PixelsOf(glm::vec3 point, const ArenaView& view) const {
    return view.ToPixels({point.x, point.y, onMap ? 0 : point.z});
}

/// Draws a wide line as a cached picture. Without a graphics card, that is much faster than drawing its triangles.
static void DrawKeptLine(Batch& batch, glm::vec2 from, glm::vec2 to, float radius, Colour colour) {
    static const char kind = 0;  // the address of `kind` is a key that no other painter can have
    glm::ivec2 way = glm::round(to - from);
    // The key must cover all that `paint` uses. The cast to 32 bits keeps a negative y from
    // overwriting the bits of x. Radii count in sixteenths of a pixel, so 2.51 and 2.55 share a
    // picture (both give 40).
    Sprites::Key key{std::uint64_t(&kind), std::uint64_t(std::uint32_t(way.x)) << 32 | std::uint32_t(way.y),
                     std::uint64_t(radius * 16), Bits(colour)};
    auto paint = [&] {
        Pixels pixels(CapsuleEdge({0, 0}, radius + 1, way, radius + 1).Bounds());
        pixels.Capsule({0, 0}, radius, way, radius, colour);
        return Sprite{pixels.Finish(), pixels.Area()};
    };
    Engine::Sprites().Get(key, paint)->Draw(batch, from);
}

/// The points of the line itself, which may run beside `points`.
std::vector<glm::vec3> LineView::Course() const {
    auto course = points;
    for (std::size_t i = 0; beside != 0 && i < points.size(); ++i) {
        // At an inner point, the direction runs from the previous point to the next, so the shift
        // suits both segments; at an end, it follows the one segment there. Along +z, the shift
        // goes to +x.
        const glm::vec3 way = points[std::min(i + 1, points.size() - 1)] - points[i > 0 ? i - 1 : 0];
        course[i] += Normalized(glm::vec3(way.z, 0, -way.x)) * beside;
    }
    return course;
}

void LineView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view) return;
    const auto course = Course();
    if (patternLength > 0) return DrawPattern(batch, *view, course);
    float radius = width * view->PixelsPerUnit() / 2;
    for (std::size_t i = 1; i < course.size(); ++i) {
        glm::vec2 from = PixelsOf(course[i - 1], *view), to = PixelsOf(course[i], *view);
        if (onMap)
            DrawKeptLine(batch, from, to, radius, colour);
        else
            batch.Shape(Hull(from, radius, to, radius), colour);
    }
}

void LineView::DrawIcon(Batch& batch, const ArenaView& view, glm::vec3 place, glm::vec3 way) const {
    float turn = glm::degrees(std::atan2(way.x, way.z));
    auto sprite = patternIcon->Turned(patternIcon->Box().Centre(), width * view.Detail(), turn, slant);
    if (sprite) sprite->Draw(batch, PixelsOf(place, view), glm::vec2(view.PixelsPerUnit() / view.Detail()), colour.a);
}

void LineView::DrawPattern(Batch& batch, const ArenaView& view, const std::vector<glm::vec3>& course) const {
    const float radius = width * view.PixelsPerUnit() / 2, dart = patternLength * 0.6f;
    // Distance from the start of the segment to the first tip: an offset of 0.25 and a pattern
    // length of 2 give 0.75 * 2 = 1.5.
    float tip = glm::fract(-patternOffset) * patternLength;
    for (std::size_t i = 1; i < course.size(); ++i) {
        const float length = glm::distance(course[i - 1], course[i]);
        auto pixelsAt = [&](float along) {
            return PixelsOf(glm::mix(course[i - 1], course[i], std::clamp(along / length, 0.f, 1.f)), view);
        };
        for (; length > 0 && tip < length; tip += patternLength) {
            if (patternIcon) {
                glm::vec3 way = (course[i] - course[i - 1]) / length;
                DrawIcon(batch, view, course[i - 1] + way * tip, way);
                continue;
            }
            glm::vec2 from = pixelsAt(tip - dart), to = pixelsAt(tip);
            batch.Shape(Hull(from, radius * 0.3f, to, radius), colour);
        }
        // Carries the rest over the corner, so the spacing stays even: after tips at 1.5 and 3.5
        // on a segment of 5, the loop ends at 5.5 and the next segment starts at 0.5.
        tip -= length;
    }
}
