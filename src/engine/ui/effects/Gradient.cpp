#include "engine/ui/effects/Gradient.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"

/// Canvas units for each pixel of the picture. It is painted small and then stretched, which isn't visible since a
/// gradient has no edges.
static const float unitsPerGradientDot = 16;

void Gradient::OnCreate() {
    disposables += Engine::Screen().changed.Subscribe([this] { picture = nullptr; });
}

void Gradient::Draw(Batch& batch, const Rect& box, float opacity) {
    if (box.IsEmpty()) return;
    glm::vec2 span{width > 0 ? width : box.size.x, height > 0 ? height : box.size.y};
    // Applies the effects to the colours. Otherwise, the batch would make a grey and a white copy of the picture.
    auto shown = [&](Colour one) {
        one = Mix(Saturated(one, batch.effects.saturation), {1, 1, 1, one.a}, batch.effects.white);
        return Fade(one, opacity * colour.a);
    };
    Look look{shown(colorA),
              shown(middle.value_or(Mix(colorA, colorB, 0.5f))),
              shown(colorB),
              box.size,
              box.size * 0.5f + (centre - 0.5f) * glm::vec2(1, -1) * span,
              std::max(slide * std::max(span.x, span.y), 1.f),
              radial};
    if (std::exchange(painted, look) != look || !picture) Paint();
    batch.effects = {};
    batch.Image(picture, box.Grown(0.1f));
}

void Gradient::Paint() {
    const int shades = 256;
    std::uint32_t ramp[shades + 1];
    for (int i = 0; i <= shades; ++i) {  // a smooth curve through all colours: a bend would be visible as a ring
        float part = float(i) / shades;
        Colour pull = Mix(Mix(painted.a, painted.b, 0.5f), painted.middle, 2);
        ramp[i] = Packed(Mix(Mix(painted.a, pull, part), Mix(pull, painted.b, part), part));
    }
    glm::ivec2 count = glm::clamp(glm::ceil(painted.size / unitsPerGradientDot), 2.f, 256.f);
    glm::vec2 step = painted.size / glm::vec2(count);
    std::vector<std::uint32_t> dots;
    dots.reserve(std::size_t(count.x * count.y));
    for (int row = 0; row < count.y; ++row)
        for (int column = 0; column < count.x; ++column) {
            float x = (float(column) + 0.5f) * step.x - painted.centre.x,
                  y = (float(row) + 0.5f) * step.y - painted.centre.y;
            float part = (painted.radial ? std::sqrt(x * x + y * y) : y) / painted.reach;
            dots.push_back(ramp[int(std::clamp(part, 0.f, 1.f) * shades)]);
        }
    Picture::Renew(picture, dots, count);
    if (std::min({painted.a.a, painted.middle.a, painted.b.a}) >= 1) picture->MakeOpaque();
}
