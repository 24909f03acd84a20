/*
 * Draws boxes in two ways, chosen in Draw for each layer. An upright box is a picture, painted
 * once for its size in pixels, colour and detail, requested from the sprites by that key and
 * stretched while the camera zooms. A turning box is built from quads and lines in each frame,
 * without a shadow. Painting works in pixels with y pointing down, so the front's foot is at y = 0
 * and everything above it is negative.
 */
#include "engine/draw/arena/BoxView.h"

#include <cmath>

#include "engine/draw/Pixels.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/models/Sprites.h"
#include "engine/world/Object.h"

// The front edge decides the order: at z 10 with a depth of 4 this gives 8, so an object at z 9 is
// drawn earlier and is covered by the box.
float BoxView::Distance() const {
    auto place = Owner().World();
    return place.position.z - size.z * place.scale.z / 2;
}

static Sprite PaintShadow(const Rect& foot, float px) {
    Colour dark{0.11f, 0.07f, 0.2f, 0.45f};
    Pixels onto(foot.Grown(12 * px));
    onto.Paint(onto.Area(), [&](glm::vec2 at) {
        // The shadow fades over 12 px, just the margin that the area was grown by, so it isn't cut
        // off. At 6 px outside, `out` is 0.5 and a quarter of the strength is left.
        float out = std::clamp(DistanceToRect(at, foot, 6 * px) / (12 * px), 0.f, 1.f);
        return Fade(dark, (1 - out) * (1 - out));
    });
    return {onto.Finish(), onto.Area()};
}

/// Paints the front as rows of stone blocks, each shifted sideways against the row below.
static void PaintFront(Pixels& onto, glm::vec2 size, Colour colour, float px) {
    auto& theme = Engine::Theme();
    // Reaches 4 px above the front, so that the lid's rounded lower corners, painted later, show
    // stone behind them instead of ink.
    onto.Panel({{0, -size.y - 4 * px}, {size.x, size.y + 4 * px}}, 4 * px, Mix(colour, theme.shade, 0.6f),
               Mix(colour, theme.shade, 0.85f));
    // Rounded to whole blocks that fill the front exactly: a height of 70 at px 1 gives 4 rows of
    // 17.5. Even the smallest front has one block.
    int rows = std::max(1, int(std::round(size.y / (20 * px)))),
        columns = std::max(1, int(std::round(size.x / (30 * px))));
    glm::vec2 block = size / glm::vec2(columns, rows);
    // Row 0 is at the foot. Odd rows have one block more and start half a block to the left;
    // clipping leaves a half block at both ends.
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column <= row % 2 + columns - 1; ++column) {
            float left = (float(column) - 0.5f * float(row % 2)) * block.x, right = std::min(left + block.x, size.x);
            left = std::max(left, 0.f);
            glm::vec2 from{left + px, -block.y * float(row + 1) + px}, to{right - px, -block.y * float(row) - px};
            // Stays below 0.5, since the parts add up to less than 0.24 + 0.1 + 0.16. The share of
            // shade, 0.5 - tone, thus never turns negative.
            float tone =
                0.24f + 0.05f * float((column * 7 + row * 3) % 3) + 0.16f * float(rows - 1 - row) / float(rows);
            Colour top = Mix(colour, theme.shade, 0.5f - tone), foot = Mix(colour, theme.shade, 0.74f - tone);
            // A lighter block first; the next panel covers all but its upper 1.5 px, which remain
            // as a lit edge.
            onto.Panel({from, to - from}, 3 * px, Mix(top, theme.light, 0.25f), Mix(top, theme.light, 0.25f));
            onto.Panel({from + glm::vec2(0, 1.5f * px), to - from - glm::vec2(0, 1.5f * px)}, 3 * px, top, foot);
        }
}

/// Paints a box whose lower left front corner is at 0, 0.
static Sprite PaintBox(glm::vec3 size, Colour colour, float px) {
    auto& theme = Engine::Theme();
    Colour lit = Mix(colour, theme.light, 0.34f);
    Rect all{{0, -size.y - size.z}, {size.x, size.y + size.z}}, lid{all.at, {size.x, size.z}};
    Pixels onto(all.Grown(3 * px));
    // Painted first and 2 px larger, so that a rim of ink remains around the front and lid.
    onto.Panel(all.Grown(2 * px), 6 * px, theme.ink, theme.ink);
    PaintFront(onto, size, colour, px);
    onto.Panel(lid, 4 * px, Mix(lit, theme.light, 0.45f), Mix(lit, theme.light, 0.2f));
    onto.Panel(lid.Grown(-3.5f * px), 3 * px, lit, Mix(lit, colour, 0.45f));
    return {onto.Finish(), onto.Area()};
}

/// Draws the visible sides, then the top, with outlines in the colour `ink`.
void BoxView::DrawTurned(Batch& batch) const {
    auto& view = *ArenaView::Current();
    auto& theme = Engine::Theme();
    auto place = Owner().World();
    float px = Engine::Screen().Scale();
    auto corner = [&](int i, float height) {
        // Counterclockwise seen from above, starting at the front left. DrawTurned relies on this
        // order to tell which sides are visible.
        static constexpr glm::vec2 around[]{{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}};
        return view.ToPixels(place.PointOut(size * glm::vec3(around[i % 4].x, height, around[i % 4].y)));
    };
    auto line = [&](glm::vec2 from, glm::vec2 to, float radius, float strength) {
        batch.Shape(Hull(from, radius * px, to, radius * px), Fade(theme.ink, strength * opacity));
    };
    auto face = [&](std::array<glm::vec2, 4> corners, Colour first, Colour second) {
        first.a = second.a = opacity;
        batch.Quad(corners, {first, first, second, second});
        for (std::size_t i = 0; i < 4; ++i) line(corners[i], corners[(i + 1) % 4], 0.6f, 1);
    };
    // A rough test from one corner: the margin of twice the diagonal leaves room for the other
    // corners, wherever the box is turned.
    if (!view.Sees(Rect{corner(0, 0), {1, 1}}.Grown(2 * glm::length(size) * view.PixelsPerUnit()))) return;
    for (int i = 0; i < 4; ++i) {
        glm::vec2 left = corner(i, 0), right = corner(i + 1, 0), up = corner(i, 1) - left;
        // A side that faces the camera runs from left to right on the screen, a hidden one from
        // right to left. Sides narrower than a px are dropped too.
        if (right.x - left.x < px) continue;
        face({left, right, right + up, left + up}, Mix(colour, theme.shade, 0.5f), colour);
        // A side 90 px wide at px 1 has 5 planks and 4 joints; below 36 px there are none.
        int planks = int(glm::distance(left, right) / (18 * px));
        for (int joint = 1; joint < planks; ++joint) {
            glm::vec2 foot = glm::mix(left, right, float(joint) / float(planks));
            line(foot, foot + up, 0.2f, 0.4f);
        }
    }
    Colour lit = Mix(colour, theme.light, 0.4f);
    face({corner(0, 1), corner(1, 1), corner(2, 1), corner(3, 1)}, lit, lit);
}

void BoxView::Draw(Batch& batch, DrawLayer layer) {
    auto* view = ArenaView::Current();
    if (!view || opacity <= 0) return;
    if (turns) return layer == DrawLayer::Objects ? DrawTurned(batch) : void();
    auto place = Owner().World();
    glm::vec3 seen = size * place.scale, corner = place.position - seen * glm::vec3(0.5f, 0, 0.5f);
    // Cuts off what is below the ground: a box 3 high with its base at -1 keeps a height of 2 and
    // starts at 0. The height must be reduced before the corner is raised, or nothing would be
    // cut.
    seen.y += std::min(corner.y, 0.f);
    corner.y = std::max(corner.y, 0.f);
    if (seen.y <= 0) return;
    float unit = view->Detail(), px = Engine::Screen().Scale();
    // Depth and height are shortened by the camera's slant. Rounding lets boxes of nearly the same
    // size share a picture.
    glm::vec3 pixels = glm::round(seen * unit * glm::vec3(1, slant, slant));
    // Two numbers are packed into each 64-bit part, the first in the upper half. Opacity is left
    // out, since it is applied when drawing, so fading needs no new picture.
    auto key = [&](Sprites::Kind kind) {
        return Sprites::Key{kind, std::uint64_t(pixels.x) << 32 | std::uint64_t(pixels.y),
                            std::uint64_t(pixels.z) << 32 | Bits(colour), std::uint64_t(unit * 16)};
    };
    auto& sprites = Engine::Sprites();
    auto sprite = layer == DrawLayer::Shadows
                      ? sprites.Get(key(Sprites::BoxShadow),
                                    [&] {
                                        return PaintShadow({{0, -pixels.z}, {pixels.x, pixels.z}}, px);
                                    })
                      : sprites.Get(key(Sprites::Box), [&] { return PaintBox(pixels, colour, px); });
    glm::vec2 shift = layer == DrawLayer::Shadows ? glm::vec2(4, 3) * px : glm::vec2(0);
    // The ratio is 1 while the picture's detail matches the camera; during a zoom from 40 to 50
    // pixels per unit it grows to 1.25.
    sprite->Draw(batch, view->ToPixels(corner) + shift, glm::vec2(view->PixelsPerUnit() / unit), opacity);
}
