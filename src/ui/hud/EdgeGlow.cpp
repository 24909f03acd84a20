/*
 * Draws a glow as four strips, one along each edge of the box, that fade out inwards.
 */
#include "ui/hud/EdgeGlow.h"

#include "engine/draw/Batch.h"

void EdgeGlow::Draw(Batch& batch, const Rect& box, Colour edge, float reach) {
    // The same colour with zero opacity, so that only the opacity changes across a strip.
    const Colour none = Fade(edge, 0);
    const glm::vec2 a = box.at, b = box.End();
    auto shine = [&](glm::vec2 from, glm::vec2 to, glm::vec2 inwards) {
        batch.Quad({from, to, to + inwards, from + inwards}, {edge, edge, none, none});
    };
    // The strips overlap in the corners, where the glow adds up.
    shine(a, {a.x, b.y}, {reach, 0});
    shine({b.x, a.y}, b, {-reach, 0});
    shine(a, {b.x, a.y}, {0, reach});
    shine({a.x, b.y}, b, {0, -reach});
}

void EdgeGlow::Draw(Batch& batch, const Rect& box, float opacity) {
    constexpr float reach = 150;
    if (colour.a * opacity > 0) Draw(batch, box, Fade(colour, opacity), reach);
}
