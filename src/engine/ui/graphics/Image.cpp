#include "engine/ui/graphics/Image.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Panel.h"

void Image::SetNativeSize() {
    if (icon) Rectangle::On(Owner()).SetSize(icon->NativeSize());
}

void Image::Draw(Batch& batch, const Rect& box, float opacity) {
    if (colour.a <= 0 || (fill != Fill::Whole && amount <= 0)) return;
    if (icon)
        DrawIcon(batch, stretch ? box : icon->FittedInto(box), Fade(colour, opacity));
    else if (fill == Fill::Radial && amount < 1)
        DrawPie(batch, box, Fade(colour, opacity));
    else
        DrawPanel(batch, box, opacity);
}

void Image::DrawIcon(Batch& batch, const Rect& box, Colour tint) {
    glm::ivec2 pixels = glm::round(box.size * batch.detail);
    bool moves = iconSize.Moves(pixels, Engine::Time().Frame());
    bool hasStandIn = painted && paintedIcon == icon.get() && float(pixels.x) < painted->Size().x * 1.5f;
    // When a popup has reached its final size, all its icons need new pictures at the same time. Only a few are painted
    // in each frame; until then, the old pictures are stretched.
    bool stretches = hasStandIn && (moves || (painted->Size() != glm::vec2(pixels) && !Engine::Screen().MayPaint()));
    if (!stretches) painted = icon->In(pixels);
    paintedIcon = icon.get();
    if (!painted) return;
    glm::vec2 size = glm::vec2(pixels) / batch.detail, share(1);
    if (fill == Fill::Horizontal || fill == Fill::Vertical) share[fill == Fill::Vertical] = std::min(amount, 1.f);
    glm::vec2 skipped(0, 1 - share.y);  // a vertical fill omits the upper part
    batch.Image(painted, {box.Centre() + size * (skipped - 0.5f), size * share}, tint,
                {painted->Size() * skipped, painted->Size() * share});
}

/// Returns the filled part of a panel. Its right or upper end is always round, like that of the whole panel.
static Rect Filled(Rect box, Fill fill, float amount, float radius) {
    if (fill != Fill::Horizontal && fill != Fill::Vertical) return box;
    int axis = fill == Fill::Vertical;
    float whole = box.size[axis], length = std::clamp(whole * amount, std::min(2 * radius, whole), whole);
    if (axis) box.at.y += whole - length;
    box.size[axis] = length;
    return box;
}

void Image::DrawPanel(Batch& batch, const Rect& box, float opacity) {
    auto& theme = Engine::Theme();
    Colour low = bottom.value_or(colour);
    PanelLook look{.radii = corners * float(radius),
                   .outline = outline,
                   .foot = foot,
                   .border = border,
                   .start = Mix(colour, Fade(theme.light, colour.a), shine),
                   .end = low,
                   .footColour = Mix(low, Fade(theme.shade, low.a), 0.45f),
                   .ink = hollow ? colour : Fade(outlineColour.value_or(theme.ink), colour.a),
                   .borderColour = borderColour,
                   .from = from,
                   .to = to,
                   .radial = radial,
                   .gloss = gloss,
                   .picture = picture.get()};
    for (auto* part : {&look.start, &look.end, &look.footColour})
        *part = {part->r * tint.r, part->g * tint.g, part->b * tint.b, part->a * tint.a};
    if (hollow) look.start = look.end = Fade(colour, 0);
    panel.Draw(batch, look, Filled(box, fill, amount, radius), opacity);
}

/// Returns the point where a ray that starts inside a convex outline leaves it.
static glm::vec2 Leave(const Outline& outline, glm::vec2 from, glm::vec2 heading) {
    auto side = [&](glm::vec2 p) { return heading.x * (p.y - from.y) - heading.y * (p.x - from.x); };
    for (std::size_t i = 0; i < outline.size(); ++i) {
        glm::vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
        if ((side(a) >= 0) == (side(b) >= 0)) continue;
        glm::vec2 crossing = glm::mix(a, b, side(a) / (side(a) - side(b)));
        if (glm::dot(crossing - from, heading) >= 0) return crossing;
    }
    return from;
}

/// Draws a panel that is filled clockwise, beginning at the top.
void Image::DrawPie(Batch& batch, const Rect& box, Colour shown) const {
    const float circle = glm::two_pi<float>(), end = amount * circle;
    glm::vec2 middle = box.Centre();
    auto angleOf = [&](glm::vec2 p) {
        float angle = std::atan2(p.x - middle.x, middle.y - p.y);
        return angle < 0 ? angle + circle : angle;
    };
    auto whole = RoundedRect(box, radius, glm::length(batch.Transform()[1]));
    Outline pie;
    for (auto corner : whole)
        if (angleOf(corner) < end) pie.push_back(corner);
    std::ranges::sort(pie, {}, angleOf);
    auto heading = [](float angle) { return glm::vec2(std::sin(angle), -std::cos(angle)); };
    pie.insert(pie.begin(), {middle, Leave(whole, middle, heading(0))});
    pie.push_back(Leave(whole, middle, heading(end)));
    // Shape() needs a point from which the whole shape is visible. Near the tip, this is true even for more than half a
    // circle.
    batch.Shape(pie, middle + heading(end / 2) * box.size * 0.02f, shown, [&](glm::vec2) { return shown; });
}
