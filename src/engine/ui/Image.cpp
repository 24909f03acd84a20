/*
 * Draws an image as an icon, a pie or a panel, in this order of preference. A panel is a stack of
 * rounded boxes, each painted over the one before: the ink, the darker foot and the face. A pie is
 * cut out of the convex outline of the panel by straight lines.
 */
#include "engine/ui/Image.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/Engine.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Ui.h"

void Image::SetNativeSize() {
    Rectangle::On(Owner()).SetSize(glm::vec2(Icon::side));
}

void Image::Draw(Batch& batch, const Rect& box, float opacity) {
    // An amount of 0 has to end here, as Filled() would still leave a stub with round ends.
    if (colour.a <= 0 || (fill != Fill::Whole && amount <= 0)) return;
    // An icon is shown whole, whatever `fill` says, and a pie has neither outline, foot nor shine.
    // A full radial image is drawn as a normal panel.
    if (icon)
        Engine::Ui().icons.Draw(batch, *icon, box, Fade(colour, opacity));
    else if (fill == Fill::Radial && amount < 1)
        DrawPie(batch, box, Fade(colour, opacity));
    else
        DrawPanel(batch, box, opacity);
}

/// A panel that fills up keeps its round ends: it grows from its left or its foot instead of being cut.
static Rect Filled(Rect box, Fill fill, float amount, float radius) {
    if (fill != Fill::Horizontal && fill != Fill::Vertical) return box;
    int axis = fill == Fill::Vertical;
    // At least two radii long, so that both round ends fit: 2% of 400 units would be 8, but with a
    // radius of 20 it is 40. The inner min() keeps the lower limit of clamp() from exceeding the
    // upper one.
    float whole = box.size[axis], length = std::clamp(whole * amount, std::min(2 * radius, whole), whole);
    // As y runs down, the box moves down by what is missing, and its foot stays in place.
    if (axis) box.at.y += whole - length;
    box.size[axis] = length;
    return box;
}

void Image::DrawPanel(Batch& batch, Rect box, float opacity) const {
    auto& theme = Engine::Theme();
    box = Filled(box, fill, amount, radius);
    if (radius <= 0) box = box.Grown(0.05f);  // rounding leaves no gap between things that lie edge to edge
    auto panel = [&](float round, Colour top, Colour down) {
        batch.Panel(box, std::max(round, 0.f), Fade(top, opacity), Fade(down, opacity));
    };
    if (outline > 0) {
        // The ink takes on the opacity of the panel's own colour, so both fade together.
        Colour ink = Fade(outlineColour.value_or(theme.ink), colour.a);
        panel(radius, ink, ink);
        box = box.Grown(-outline);
    }
    Colour low = bottom.value_or(colour);
    if (foot > 0) {
        Colour dark = Mix(low, Fade(theme.shade, low.a), 0.45f);
        // Less the outline, the inner corners run parallel to the outer ones: 36 outside and 5 of
        // ink make 31 inside.
        panel(radius - outline, dark, dark);
        // The face ends above the foot, which leaves a strip of the dark box visible.
        box.size.y -= foot;
    }
    panel(radius - outline, Mix(colour, Fade(theme.light, colour.a), shine), low);
}

/// What of a convex outline lies to the left of a line through the middle.
static Outline Cut(const Outline& outline, glm::vec2 middle, glm::vec2 along) {
    // Zero on the line. For `along` (0, -1), straight up on the screen, it is p.x - middle.x, so
    // the right half is kept.
    auto side = [&](glm::vec2 p) { return along.x * (p.y - middle.y) - along.y * (p.x - middle.x); };
    Outline kept;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        glm::vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
        float at = side(a), next = side(b);
        if (at >= 0) kept.push_back(a);
        // The edge crosses the line, so the crossing becomes a corner: with 3 at one end and -1 at
        // the other, it lies at 3/4 of the way. As the signs differ, the divisor isn't 0.
        if ((at >= 0) != (next >= 0)) kept.push_back(glm::mix(a, b, at / (at - next)));
    }
    return kept;
}

/// Clockwise from the top.
void Image::DrawPie(Batch& batch, const Rect& box, Colour shown) const {
    auto whole = RoundedRect(box, radius, glm::length(batch.Transform()[1]));
    auto heading = [](float part) {
        float angle = part * glm::two_pi<float>();
        return glm::vec2(std::sin(angle), -std::cos(angle));
    };
    glm::vec2 middle = box.Centre();
    // A single cut can't leave more than half a turn, so the pie is put together from two halves.
    auto right = Cut(whole, middle, heading(0)), left = Cut(whole, middle, heading(0.5f));
    if (amount > 0.5f) batch.Shape(right, shown);
    // The reversed heading keeps what lies before the hand: at 0.25 the upper quarter of the right
    // half, at 0.75 the right half and the lower quarter of the left one.
    batch.Shape(Cut(amount > 0.5f ? left : right, middle, -heading(amount)), shown);
}
