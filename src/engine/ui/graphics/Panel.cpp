/*
 * Draws panels as pictures that are painted once and then kept. KeyIn() turns a look and its size
 * in pixels into a row of numbers, under which the picture is stored in the cache of Engine::Ui().
 * PanelLook::Draw() reads and fills that cache, while PanelDrawer::Draw() goes around it for a
 * panel that is changing and paints a small picture to stretch.
 */
#include "engine/ui/graphics/Panel.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/models/Sprites.h"
#include "engine/ui/Ui.h"
#include "engine/ui/graphics/PanelPainter.h"

PanelLook::Key PanelLook::KeyIn(glm::ivec2 pixels, float unit) const {
    auto address = std::uint64_t(picture);  // split into several numbers, since a float can only hold 24 bits
    Key key{float(pixels.x),
            float(pixels.y),
            unit,
            radii.x,
            radii.y,
            radii.z,
            radii.w,
            outline,
            foot,
            border,
            from.x,
            from.y,
            to.x,
            to.y,
            float(radial),
            gloss,
            float(address & 0xffffff),
            float(address >> 24 & 0xffffff),
            pictureRatio,
            share,
            smoothing};
    // The list above gives 21 numbers, and six colours with two halves each give 12 more, which
    // fills the 33 places of Key. A new field of the look needs a place here too, or panels that
    // differ in it would share one picture.
    auto* next = key.data() + 21;
    for (auto& colour : {start, end, footColour, ink, borderColour, empty}) {
        auto bits = Bits(colour);
        *next++ = float(bits >> 16);
        *next++ = float(bits & 0xffff);
    }
    return key;
}

static bool IsOneColour(const PanelLook& look) {
    return look.radii == glm::vec4(0) && look.outline <= 0 && look.foot <= 0 && look.border <= 0 && look.gloss <= 0 &&
           look.start == look.end && !look.picture && look.share >= 1;
}

void PanelLook::Draw(Batch& batch, const Rect& box, float opacity) const {
    if (IsOneColour(*this)) {
        Rect all = box.Grown(0.1f);  // a little larger, since rounding could leave a gap at the edge of the screen
        Colour plain = Fade(start, opacity);
        batch.Quad({all.at, {all.End().x, all.at.y}, all.End(), {all.at.x, all.End().y}}, {plain, plain, plain, plain});
        return;
    }
    glm::ivec2 pixels = glm::round(box.size * batch.detail);
    if (pixels.x < 1 || pixels.y < 1) return;
    auto& kept = Engine::Ui().panels;
    auto key = KeyIn(pixels, batch.detail);
    auto* found = kept.Find(key);
    if (!found) {
        auto painted = PanelPainter(*this, pixels, batch.detail).Whole();
        found = &kept.Add(key, painted, painted->Bytes());
    }
    // The opacity is applied here and isn't part of the key, so a panel that fades in keeps using
    // one picture.
    batch.Centred(*found, box.Centre(), {1, 1, 1, opacity});
}

void PanelDrawer::Draw(Batch& batch, const PanelLook& look, const Rect& box, float opacity) {
    glm::ivec2 pixels = glm::round(box.size * batch.detail);
    if (pixels.x < 1 || pixels.y < 1) return;
    auto key = look.KeyIn(pixels, batch.detail);
    // The change test comes first so that it sees the key in every frame that gets here. Behind
    // the other conditions it would miss frames, and it compares with the frame before.
    if (!steadiness.Moves(key, Engine::Time().Frame()) || IsOneColour(look) || Engine::Ui().panels.Find(key))
        return look.Draw(batch, box, opacity);
    PanelPainter painter(look, pixels, batch.detail);
    glm::vec2 size = glm::vec2(pixels) / batch.detail;
    batch.Sliced(painter.Shrunk(), {box.Centre() - size * 0.5f, size}, painter.Corner(), {1, 1, 1, opacity});
}
