/*
 * Draws a pond as a sprite that is painted once for each size, colour and level of detail, then
 * fetched by its key. Draw() works out the key and places the sprite; PaintPond() layers outline,
 * bank, water and ripples from back to front.
 */
#include "engine/draw/PondView.h"

#include <cmath>

#include "engine/draw/ArenaView.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/Sprites.h"
#include "engine/draw/Theme.h"
#include "engine/world/Object.h"

/// The light draws short lines on it, each row shifted against the one before.
static void PaintRipples(Pixels& onto, const Rect& water, Colour light, float px) {
    // Rows start at 14, 51, 38 and so on, times `px`. Lines are 7 to 15 long, so the margin of 26
    // keeps them on the water.
    int row = 0;
    for (float y = water.at.y + 16 * px; y < water.End().y - 12 * px; y += 17 * px, ++row)
        for (float x = water.at.x + (14 + float(row * 37 % 50)) * px; x < water.End().x - 26 * px; x += 58 * px)
            onto.Capsule({x, y}, 1.5f * px, {x + float(7 + row * 5 % 9) * px, y}, 0.9f * px, light);
}

/// Its lower left corner is 0, 0.
static Sprite PaintPond(glm::vec2 size, Colour colour, float px) {
    auto& theme = Engine::Theme();
    Rect all{{0, -size.y}, size}, water = all.Grown(-3 * px);
    water.at.y += 7 * px;  // the bank on the far side is seen from above
    water.size.y -= 7 * px;
    Colour light = Mix(colour, theme.light, 0.55f), deep = Mix(colour, theme.shade, 0.22f);
    // Leaves room for the outline, which reaches 2 * px beyond the pond.
    Pixels onto(all.Grown(3 * px));
    onto.Panel(all.Grown(2 * px), 24 * px, theme.ink, theme.ink);
    onto.Panel(all, 22 * px, Mix(colour, theme.shade, 0.62f), Mix(colour, theme.shade, 0.45f));
    onto.Panel(water, 19 * px, light, light);
    onto.Panel(water.Grown(-2.5f * px), 17 * px, deep, Mix(colour, theme.light, 0.16f));
    PaintRipples(onto, water, Fade(light, 0.8f), px);
    // Finish() must run before Area(), since it trims the area. Braces guarantee this order from
    // left to right.
    return {onto.Finish(), onto.Area()};
}

void PondView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view) return;
    float unit = view->Detail();
    // Rounded, so that the whole numbers in the key are exactly the painted size.
    glm::vec2 pixels = glm::round(size * unit * glm::vec2(1, slant));
    Sprites::Key key{Sprites::Pond, std::uint64_t(pixels.x) << 32 | std::uint64_t(pixels.y), Bits(colour),
                     std::uint64_t(unit * 16)};
    auto sprite = Engine::Sprites().Get(key, [&] { return PaintPond(pixels, colour, Engine::Screen().Scale()); });
    glm::vec3 corner = Owner().Position() - glm::vec3(size.x, 0, size.y) * 0.5f;
    // The sprite is painted at Detail() and stretched to the current zoom: 40 painted and 50
    // needed pixels per unit give 1.25.
    sprite->Draw(batch, view->ToPixels(corner), glm::vec2(view->PixelsPerUnit() / unit), 1);
}
