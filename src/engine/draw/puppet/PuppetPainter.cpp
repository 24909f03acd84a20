#include "engine/draw/puppet/PuppetPainter.h"

#include "engine/Engine.h"
#include "engine/draw/Theme.h"
#include "engine/draw/puppet/Cutout.h"

static const glm::vec2 shadowFalls{0.02f, 0.055f};  // in units
/// So much of the outline is in the drawing already.
static const float drawnInk = 0.25f;

static Rect BoundsOnScreen(const glm::mat3x2& toPixels, const Rect& box) {
    glm::vec2 reach = (glm::abs(toPixels[0]) * box.size.x + glm::abs(toPixels[1]) * box.size.y) * 0.5f;
    return {toPixels * glm::vec3(box.Centre(), 1) - reach, reach * 2.f};
}

/// All four channels; `part` is of 256.
static std::uint32_t Dimmed(std::uint32_t dot, std::uint32_t part) {
    return ((dot & 0xff00ff) * part >> 8 & 0xff00ff) | ((dot >> 8 & 0xff00ff) * part & 0xff00ff00);
}

/// Shade is violet: it takes most of the green and least of the blue.
static std::uint32_t InShade(std::uint32_t dot, std::uint32_t depth) {
    auto less = [&](int shift, std::uint32_t most) { return ((dot >> shift & 255) * depth * most >> 16) << shift; };
    return dot - less(16, 58) - less(8, 78) - less(0, 30);
}

PuppetPainter::PuppetPainter(const Model& model, const Stance& stance, float unit, float line)
    : model(model),
      stance(stance),
      unit(unit),
      line(line * (1 - drawnInk)),
      pieces(LayOutPuppet(model, stance, unit)),
      pixels(AroundAll()) {
    auto size = pixels.Area().size;
    dots.resize(std::size_t(size.x * size.y));
    ground.resize(dots.size());
}

Rect PuppetPainter::AroundAll() const {
    glm::vec2 from{0}, to{0};
    for (auto& [piece, toPixels] : pieces) {
        Rect bounds = BoundsOnScreen(toPixels, piece->cutout->Box());
        from = glm::min(from, bounds.at);
        to = glm::max(to, bounds.End());
    }
    return Rect{from, to - from}.Grown(line + 3);
}

Sprite PuppetPainter::Paint() {
    for (auto& piece : pieces) Lay(piece);
    Colour ink = model.outline.value_or(Engine::Theme().ink);
    bool isDyed = stance.tint.a > 0 || stance.main != model.main;
    auto distances = Distances();
    for (std::size_t i = 0; i < dots.size(); ++i) {
        auto opacity = float(dots[i] >> 24);
        if (opacity < 255 && distances[i] < line + 0.5f) pixels.Over(i, Fade(ink, Covered(distances[i] - line)));
        if (opacity == 0) continue;
        auto channel = [&, by = 1 / opacity](int shift) { return float(dots[i] >> shift & 255) * by; };
        Colour colour{channel(16), channel(8), channel(0), opacity / 255};
        pixels.Over(i, isDyed ? Dyed(colour) : colour);
    }
    auto picture = pixels.Finish();
    return {picture, pixels.Area()};
}

void PuppetPainter::Lay(const LaidPiece& laid) {
    auto print = laid.piece->cutout->For(unit / model.drawnUnit);
    glm::vec2 density = glm::vec2(print->size) / print->box.size;
    glm::mat2 toDots = glm::mat2(density.x, 0, 0, density.y) * glm::inverse(glm::mat2(laid.toPixels));
    glm::vec2 first = -(toDots * laid.toPixels[2]) - print->box.at * density - 0.5f;
    glm::vec2 towardsLight = toDots * (shadowFalls * -unit);
    Rect bounds = BoundsOnScreen(laid.toPixels, print->box);
    bool printed = laid.piece->printed;
    if (!printed) {
        std::ranges::fill(ground, 0);
        bounds.size += shadowFalls * unit;
    }
    pixels.EachIn(bounds, [&](glm::vec2 at, std::size_t i) {
        glm::vec2 place = toDots * at + first;
        std::uint32_t dot = print->At(place);
        if (printed) {
            dot = Dimmed(dot, ground[i] + 1u);
        } else {
            ground[i] = std::uint8_t(dot >> 24);
            if (dots[i] && ground[i] < 255) dots[i] = InShade(dots[i], print->OpacityNear(place + towardsLight));
        }
        if (dot) dots[i] = dot + Dimmed(dots[i], 256 - (dot >> 24));
    });
}

/// Only the pixels on the figure's edge are asked. What is less than half there is a glow, and gets no ink.
std::vector<float> PuppetPainter::Distances() const {
    glm::ivec2 size = pixels.Area().size;
    int reach = int(line + 1.5f);
    std::vector<float> distances(dots.size(), line + 1), around;
    for (int down = -reach; down <= reach; ++down)
        for (int across = -reach; across <= reach; ++across) around.push_back(glm::length(glm::vec2(across, down)));
    auto isIn = [&](int i) { return dots[std::size_t(i)] >> 24 >= 110; };
    for (int y = reach; y < size.y - reach; ++y)
        for (int x = reach, i = y * size.x + x; x < size.x - reach; ++x, ++i) {
            if (!isIn(i)) continue;
            distances[std::size_t(i)] = -1;
            if (isIn(i - 1) && isIn(i + 1) && isIn(i - size.x) && isIn(i + size.x)) continue;
            std::uint32_t beside = std::min({dots[std::size_t(i - 1)], dots[std::size_t(i + 1)],
                                             dots[std::size_t(i - size.x)], dots[std::size_t(i + size.x)]});
            float inside = float((dots[std::size_t(i)] >> 24) + (beside >> 24)) / 255 - 0.5f;
            auto* far = around.data();
            for (int down = -reach; down <= reach; ++down)
                for (int across = -reach; across <= reach; ++across) {
                    float& distance = distances[std::size_t(i + down * size.x + across)];
                    distance = std::min(distance, *far++ - inside);
                }
        }
    return distances;
}

/// Another main colour takes the place of all that has its hue.
Colour PuppetPainter::Dyed(Colour colour) const {
    auto channels = [](Colour of) { return glm::vec3(of.r, of.g, of.b); };
    auto hue = [&](Colour of) { return channels(of) - (of.r + of.g + of.b) / 3; };
    glm::vec3 own = hue(colour), main = hue(model.main), dyed = channels(colour);
    float strength = glm::length(own), ofMain = glm::length(main);
    if (stance.main != model.main && strength > 0.01f && ofMain > 0.01f) {
        float alike = glm::smoothstep(0.75f, 0.92f, glm::dot(own, main) / (strength * ofMain));
        dyed += (channels(stance.main) - channels(model.main)) * alike * std::min(strength / ofMain, 1.f);
    }
    dyed = glm::clamp(glm::mix(dyed, channels(stance.tint), stance.tint.a), 0.f, 1.f);
    return {dyed.x, dyed.y, dyed.z, colour.a};
}
