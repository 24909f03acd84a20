/*
 * Turns a stance into a picture in one pass over a shared buffer of pixels. The constructor lays
 * out the pieces and sizes the buffer to hold them and their outline. Paint() then blends the
 * pieces from back to front, dyes the result, draws the lines around it and cuts off the empty
 * margin. All steps work on colours multiplied by their opacity, and only the last one converts
 * them back. Because the buffer isn't cleared between calls, a painter is good for one picture.
 */
#include "engine/draw/puppet/PuppetPainter.h"

#include <utility>

#include "engine/Engine.h"
#include "engine/draw/Dye.h"
#include "engine/draw/Theme.h"
#include "engine/draw/puppet/Cutout.h"
#include "engine/draw/raster/Dots.h"

static const glm::vec2 shadowFalls{0.02f, 0.055f};  // offset of a piece's shadow, in units
/// The part of the outline's width that the drawing itself contains.
static const float drawnInk = 0.25f;

// Half the width of the rotated box is the sum of what its two sides contribute, so no corners
// need to be transformed.
static Rect BoundsOnScreen(const glm::mat3x2& toPixels, const Rect& box) {
    glm::vec2 reach = (glm::abs(toPixels[0]) * box.size.x + glm::abs(toPixels[1]) * box.size.y) * 0.5f;
    return {toPixels * glm::vec3(box.Centre(), 1) - reach, reach * 2.f};
}

/// Multiplies all four channels by `part`/256.
static std::uint32_t Dimmed(std::uint32_t dot, std::uint32_t part) {
    // Handles two channels per multiplication. `part` may be at most 256, which changes nothing;
    // more would spill into the next channel.
    return ((dot & 0xff00ff) * part >> 8 & 0xff00ff) | ((dot >> 8 & 0xff00ff) * part & 0xff00ff00);
}

/// Darkens a colour. Green is reduced most and blue least, since shadows are violet.
static std::uint32_t InShade(std::uint32_t dot, std::uint32_t depth) {
    // At full depth, a green of 255 loses 255 * 255 * 78 >> 16 = 77. A channel never loses more
    // than it has, so the subtraction can't borrow from its neighbour.
    auto less = [&](int shift, std::uint32_t most) { return ((dot >> shift & 255) * depth * most >> 16) << shift; };
    return dot - less(16, 58) - less(8, 78) - less(0, 30);
}

/// Returns the opacity of the print's pixel nearest to a position. It isn't interpolated, which is enough for a shadow.
static std::uint32_t OpacityNear(const Cutout::Print& print, glm::vec2 place) {
    glm::ivec2 dot(place + 0.5f);
    bool isInside = dot.x >= 0 && dot.y >= 0 && dot.x < print.size.x && dot.y < print.size.y;
    return isInside ? print.dots[std::size_t(dot.y * print.size.x + dot.x)] >> 24 : 0;
}

// The parameter `line` hides the member: a `line` of 4 gives a member of 3, and with a normal rim,
// `rim` is 4 and `reach` 3 + 4 + 2 = 9. The members must stay declared in this order, since each
// is computed from earlier ones. Model and stance are kept as references and must outlive the
// painter.
PuppetPainter::PuppetPainter(const Model& model, const Stance& stance, float unit, float line)
    : model(model),
      stance(stance),
      unit(unit),
      line(line * (1 - drawnInk)),
      rim(stance.hasRim ? line * (stance.isOnlyRim ? 1.7f : 1) : 0),
      reach(this->line + rim + (stance.hasRim ? line * 0.5f : 0)),
      pieces(LayOutPuppet(model, stance, unit)),
      area(AroundAll()),
      size(area.size),
      dots(std::size_t(size.x * size.y)),
      ground(dots.size()) {}

Rect PuppetPainter::AroundAll() const {
    glm::vec2 from{0}, to{0};
    for (auto& [piece, toPixels] : pieces) {
        Rect bounds = BoundsOnScreen(toPixels, piece->cutout->Box());
        from = glm::min(from, bounds.at);
        to = glm::max(to, bounds.End());
    }
    // The margin is wider than the window that Distances() writes around a pixel, so its loops can
    // leave out the border without missing a part of the figure.
    from = glm::floor(from - reach - 3.f);
    return {from, glm::ceil(to + reach + 3.f) - from};
}

Sprite PuppetPainter::Paint() {
    for (auto& piece : pieces) Lay(piece);
    // This comes before the outline, so that ink and rim keep their own colours.
    if (stance.tint.a > 0 || stance.main != model.main) Recolour();
    InkAround();
    return Trimmed();
}

void PuppetPainter::Recolour() {
    Dot last = 0, recoloured = 0;  // most pixels have the same colour as the one before
    for (auto& dot : dots) {
        if (dot >> 24 == 0) continue;
        // The initial 0 can't be taken for a known colour, since transparent pixels are skipped
        // above. That also avoids a division by 0.
        if (std::exchange(last, dot) != dot) {
            const auto [r, g, b, a] = Unpacked(dot);
            const Colour dyed = Dyed({r / a, g / a, b / a, a});
            recoloured = Packed({dyed.r * a, dyed.g * a, dyed.b * a, a});
        }
        dot = recoloured;
    }
}

void PuppetPainter::InkAround() {
    const Colour ink = model.outline.value_or(Engine::Theme().ink);
    const Dot full = Packed({ink.r * ink.a, ink.g * ink.a, ink.b * ink.a, ink.a});
    const Dot bright = Packed(model.rim);
    const auto distances = Distances();
    for (std::size_t i = 0; i < dots.size(); ++i) {
        const Dot opacity = dots[i] >> 24;
        // With only the rim, no pixel may be skipped, because the figure itself must be replaced.
        if (!stance.isOnlyRim && (opacity == 255 || distances[i] >= reach + 0.5f)) continue;
        // Each line is the difference between two nested shapes. Without a rim, `reach` equals
        // `line`, so `rimmed` equals `inked`, `edged` is 0 and only the ink remains.
        const float inked = Covered(distances[i] - line), rimmed = Covered(distances[i] - line - rim);
        const float edged = Covered(distances[i] - reach) - rimmed;
        // The lines lie behind the figure, so they get only the share that its opacity leaves
        // over. This also keeps the sums below from overflowing a channel.
        const float free = stance.isOnlyRim ? 256 : float(256 - opacity);
        const Dot around = Dimmed(bright, Dot((rimmed - inked) * free)) + Dimmed(full, Dot(edged * free));
        dots[i] = stance.isOnlyRim ? around : dots[i] + Dimmed(full, Dot(inked * free)) + around;
    }
}

Sprite PuppetPainter::Trimmed() {
    const Dots all{dots.data(), size, size.x};
    glm::ivec2 first = size - 1, last{0};
    for (int y = 0; y < size.y; ++y) {
        int begin = 0, end = size.x;
        while (begin < end && all.Row(y)[begin] >> 24 <= 3) ++begin;
        while (begin < end && all.Row(y)[end - 1] >> 24 <= 3) --end;
        if (begin < end) first = glm::min(first, {begin, y}), last = glm::max(last, {end, y + 1});
    }
    // If nothing is visible, `last - first` isn't positive, and a single pixel is kept instead of
    // an empty picture.
    const Dots seen = all.Part(first, glm::max(last - first, 1));
    auto picture = Picture::Written(seen.size, [&](const Dots& onto) {
        for (int y = 0; y < seen.size.y; ++y) std::copy_n(seen.Row(y), seen.size.x, onto.Row(y));
        Unmultiply(onto);
    });
    return {picture, {area.at + glm::vec2(first), seen.size}};
}

/// Returns which columns of a row, from `begin` up to `end`, may lie in the box. The row starts at `start`, and each
/// column is `step` further.
static glm::ivec2 ColumnsIn(const Rect& box, glm::vec2 start, glm::vec2 step, int begin, int end) {
    float first = 0, last = float(end - begin);
    for (int axis : {0, 1}) {
        // For a box from 0 to 10, a start of -4 and a step of 2, the sides are crossed at 2 and 7,
        // which gives columns 1 to 9 with the margin. A step of 0 gives infinities: of opposite
        // signs inside the box, which limit nothing, and of equal signs outside, which leave no
        // columns.
        const float one = (box.at[axis] - start[axis]) / step[axis], two = (box.End()[axis] - start[axis]) / step[axis];
        first = std::max(first, std::min(one, two) - 1);
        last = std::min(last, std::max(one, two) + 2);
    }
    return first < last ? begin + glm::ivec2(first, last) : glm::ivec2(begin);
}

void PuppetPainter::Lay(const LaidPiece& laid) {
    auto print = laid.piece->cutout->For(unit / model.drawnUnit);
    // Measured from the real size, since that was rounded and limited when the print was made.
    glm::vec2 density = glm::vec2(print->size) / print->box.size;
    glm::mat2 toDots = glm::mat2(density.x, 0, 0, density.y) * glm::inverse(glm::mat2(laid.toPixels));
    // Subtracting 0.5 puts the centres of the print's pixels at whole numbers, as OpacityNear()
    // expects.
    glm::vec2 first = -(toDots * laid.toPixels[2]) - print->box.at * density - 0.5f;
    glm::vec2 towardsLight = toDots * (shadowFalls * -unit);
    Rect bounds = BoundsOnScreen(laid.toPixels, print->box);
    bool printed = laid.piece->printed;
    // Printed pieces leave `ground` as it is, so several in a row are all clipped to the same
    // piece below them.
    if (!printed) {
        std::ranges::fill(ground, 0);
        bounds.size += shadowFalls * unit;
    }
    auto lay = [&](Dot dot, glm::vec2 at, std::size_t i) {
        if (printed) {
            // Adding 1 makes 255 a factor of 256, which keeps the colour exactly, while 0 still
            // removes everything.
            dot = Dimmed(dot, ground[i] + 1u);
        } else {
            ground[i] = std::uint8_t(dot >> 24);
            // The shadow must darken what is behind before the piece is blended over it. Where the
            // piece is opaque, it would be hidden anyway.
            if (dots[i] && ground[i] < 255)
                dots[i] = InShade(dots[i], OpacityNear(*print, toDots * at + first + towardsLight));
        }
        if (dot) dots[i] = dot + Dimmed(dots[i], 256 - (dot >> 24));
    };
    const glm::ivec2 from = glm::max(glm::floor(bounds.at) - area.at, 0.f),
                     to = glm::min(glm::ceil(bounds.End()) - area.at, area.size);
    std::vector<Dot> row(RoomForRow(size.x));
    // The part of the print that the piece or its shadow covers
    const Rect reach =
        Rect{print->filled.at - glm::max(towardsLight, 0.f), print->filled.size + glm::abs(towardsLight)}.Grown(1);
    for (int y = from.y; y < to.y; ++y) {
        const glm::vec2 start = toDots * (area.at + glm::vec2(from.x, y) + 0.5f) + first;
        const auto columns = ColumnsIn(reach, start, toDots[0], from.x, to.x);
        const glm::vec2 begin = area.at + glm::vec2(columns[0], y) + 0.5f;
        SampleTurned(print->dots.data(), print->size, {toDots[0], toDots[1], first}, begin, columns[1] - columns[0],
                     row.data());
        for (int x = columns[0]; x < columns[1]; ++x)
            lay(row[std::size_t(x - columns[0])], area.at + glm::vec2(x, y) + 0.5f, std::size_t(y * size.x + x));
    }
}

/// Computes the distance of each pixel from the figure, to draw the outline. Pixels less than half opaque are a glow
/// and don't belong to the figure. Only pixels on the figure's edge are measured, which gives the same result faster.
std::vector<float> PuppetPainter::Distances() const {
    const int reach = int(this->reach + 1.5f);
    // Pixels that no window reaches keep a value beyond the limit at which InkAround() stops.
    std::vector<float> distances(dots.size(), this->reach + 1), around;
    for (int down = -reach; down <= reach; ++down)
        for (int across = -reach; across <= reach; ++across) around.push_back(glm::length(glm::vec2(across, down)));
    auto isIn = [&](int i) { return dots[std::size_t(i)] >> 24 >= 110; };
    for (int y = reach; y < size.y - reach; ++y)
        for (int x = reach, i = y * size.x + x; x < size.x - reach; ++x, ++i) {
            if (!isIn(i)) continue;
            distances[std::size_t(i)] = -1;
            if (isIn(i - 1) && isIn(i + 1) && isIn(i - size.x) && isIn(i + size.x)) continue;
            // Opacity is in the highest byte, so the smallest number belongs to the most
            // transparent neighbour.
            std::uint32_t beside = std::min({dots[std::size_t(i - 1)], dots[std::size_t(i + 1)],
                                             dots[std::size_t(i - size.x)], dots[std::size_t(i + size.x)]});
            // Estimates how far the edge lies beyond the pixel's centre. An opaque pixel beside an
            // empty one gives 1 - 0.5 = 0.5, so the empty one is at a distance of 1 - 0.5 = 0.5.
            float inside = float((dots[std::size_t(i)] >> 24) + (beside >> 24)) / 255 - 0.5f;
            auto* far = around.data();
            // Must run in the same order as the loops that filled `around`, since `far` just moves
            // on by one.
            for (int down = -reach; down <= reach; ++down)
                for (int across = -reach; across <= reach; ++across) {
                    float& distance = distances[std::size_t(i + down * size.x + across)];
                    distance = std::min(distance, *far++ - inside);
                }
        }
    return distances;
}

// Expects a colour that isn't multiplied by its opacity. The tint comes after the dye, so it also
// covers dyed parts, and the opacity stays unchanged.
Colour PuppetPainter::Dyed(Colour colour) const {
    if (stance.main != model.main) colour = Dye{model.main, stance.main}.On(colour);
    Colour tinted = Mix(colour, stance.tint, stance.tint.a);
    return {tinted.r, tinted.g, tinted.b, colour.a};
}
