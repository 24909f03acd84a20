#include "abilities/effects/FilledCircle.h"

#include <glm/gtc/constants.hpp>

#include "engine/draw/Batch.h"
#include "engine/draw/arena/ArenaView.h"

/// Points on a circle that lies on the ground, in pixels.
static std::array<glm::vec2, 33> Round(const ArenaView& view, glm::vec3 center, float radius) {
    std::array<glm::vec2, 33> points;
    glm::vec2 middle = view.ToPixels({center.x, 0, center.z});
    for (std::size_t i = 0; i < points.size(); ++i) {
        float angle = glm::two_pi<float>() * float(i) / float(points.size() - 1);
        points[i] = middle + glm::vec2(std::cos(angle), std::sin(angle) * slant) * radius * view.PixelsPerUnit();
    }
    return points;
}

static void DrawDisc(Batch& batch, const ArenaView& view, glm::vec3 center, float radius, Colour colour) {
    auto points = Round(view, center, radius);
    batch.Shape(Outline(points.begin(), points.end() - 1), colour);
}

static void DrawRing(Batch& batch, const ArenaView& view, glm::vec3 center, float radius, float width, Colour colour) {
    auto outer = Round(view, center, radius), inner = Round(view, center, radius - width);
    for (std::size_t i = 1; i < outer.size(); ++i)
        batch.Quad({outer[i - 1], outer[i], inner[i], inner[i - 1]}, {colour, colour, colour, colour});
}

void FilledCircle::Draw(Batch& batch, DrawLayer layer) {
    auto* view = ArenaView::Current();
    if (!view) return;
    Colour shown = inside ? colourInside : colour;
    if (layer == DrawLayer::Shots) return DrawRing(batch, *view, center, radius, 0.09f, Fade(shown, 0.6f));
    DrawDisc(batch, *view, center, radius, Fade(shown, 0.25f));
    DrawDisc(batch, *view, center, radius * fill, Fade(shown, 0.4f));
    DrawRing(batch, *view, center, radius, 0.09f, shown);
}
