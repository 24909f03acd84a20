/*
 * Draws a panel through a picture that the Ui keeps for its look and size, so that equal panels
 * share one. Key() makes looks comparable for this, and Paint() fills a new picture in pixels.
 */
#include "engine/ui/Panel.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/ui/Ui.h"

// Three lengths and four colours of four parts make the 19 numbers. A new field has to go in here
// as well, or looks that differ in it would count as equal.
std::array<float, 19> PanelLook::Key() const {
    std::array<float, 19> key{radius, outline, foot};
    auto* next = key.data() + 3;
    for (auto& colour : {top, bottom, footColour, ink})
        for (float part : {colour.r, colour.g, colour.b, colour.a}) *next++ = part;
    return key;
}

void PanelLook::Draw(Batch& batch, const Rect& box, float opacity) const {
    // A plain box without round corners needs no picture, so one quad is enough.
    if (radius <= 0 && outline <= 0 && foot <= 0 && top == bottom) {
        Rect all = box.Grown(0.1f);  // rounding leaves no gap at the screen's edge
        Colour plain = Fade(top, opacity);
        batch.Quad({all.at, {all.End().x, all.at.y}, all.End(), {all.at.x, all.End().y}}, {plain, plain, plain, plain});
        return;
    }
    // The opacity is applied to the finished picture, so the foot and the ink don't shine through
    // a faded face.
    Engine::Ui().panels.Draw(batch, *this, box, outline > 0 ? ink : bottom, {1, 1, 1, opacity},
                             [&](Batch& inner, const Rect& all, float unit) { Paint(inner, all, unit); });
}

void PanelLook::Paint(Batch& batch, Rect box, float unit) const {
    float round = radius * unit;
    if (outline > 0) {
        batch.Panel(box, round, ink);
        box = box.Grown(-outline * unit);
        // With a radius of 36, an outline of 5 and 2 pixels per unit, the corner shrinks from 72
        // to 62 pixels.
        round = std::max(round - outline * unit, 0.f);
    }
    if (foot > 0) {
        batch.Panel(box, round, footColour);
        box.size.y -= foot * unit;
    }
    batch.Panel(box, round, top, bottom);
}
