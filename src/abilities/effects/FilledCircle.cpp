/*
 * Draws a warning circle in two passes. The layer for shadows gets the discs, and the one for
 * effects gets the rim. Both passes ask Shown() for the colour, which follows the striker's
 * current side.
 */
#include "abilities/effects/FilledCircle.h"

#include <glm/gtc/constants.hpp>

#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/BattleSide.h"
#include "engine/Engine.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/ArenaView.h"

/// Points on a circle that lies on the ground, in pixels.
static std::array<glm::vec2, 33> Round(const ArenaView& view, glm::vec3 center, float radius) {
    // The 33 points make 32 segments. The last point repeats the first, which closes a ring
    // without a special case, while DrawDisc() leaves it out.
    std::array<glm::vec2, 33> points;
    glm::vec2 middle = view.ToPixels({center.x, 0, center.z});
    for (std::size_t i = 0; i < points.size(); ++i) {
        float angle = glm::two_pi<float>() * float(i) / float(points.size() - 1);
        // The vertical part is scaled by the slant, so the circle appears as an ellipse.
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
        batch.Shape({outer[i - 1], outer[i], inner[i], inner[i - 1]}, colour);
}

/// A light rim and a dark one let it stand out from every floor.
static void DrawRim(Batch& batch, const ArenaView& view, glm::vec3 center, float radius, Colour colour) {
    // Each ring is drawn over the wider one before it, so the order matters. Measured from the
    // radius, the dark ring runs from +0.08 to -0.16, the light one from +0.04 to -0.12, and the
    // coloured one from 0 to -0.08.
    constexpr float width = 0.08f, light = 0.04f, dark = 0.08f;
    DrawRing(batch, view, center, radius + dark, width + 2 * dark, Fade(Engine::Theme().ink, colour.a));
    DrawRing(batch, view, center, radius + light, width + 2 * light, Colour{1, 0.94f, 0.96f, colour.a});
    DrawRing(batch, view, center, radius, width, colour);
}

Colour FilledCircle::Shown() {
    // When the striker is gone, isFriends keeps its last value, and so the circle keeps its side.
    if (striker) isFriends = striker->BattleSide() == BattleSide::Player1();
    if (isFriends) return Engine::Theme()["ally"];
    return inside ? colourInside : colour;
}

void FilledCircle::Draw(Batch& batch, DrawLayer layer) {
    auto* view = ArenaView::Current();
    if (!view) return;
    const Colour shown = Shown();
    if (layer == DrawLayer::Effects) return DrawRim(batch, *view, center, radius, shown);
    DrawDisc(batch, *view, center, radius, Fade(shown, 0.25f));
    // Lies over the fainter full disc and reaches the rim when the fill is 1.
    DrawDisc(batch, *view, center, radius * fill, Fade(shown, 0.4f));
}
