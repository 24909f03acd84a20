/*
 * Paints rows of pixels with one colour or a gradient, on top of what is there. The constructor of
 * Brush prepares a table of shades and the way from pixels to that table, so that Lay just looks
 * up a shade for each pixel. LayInk then weakens the shade by the covered part and adds what still
 * shows through from below.
 */
#include "engine/draw/vector/Ink.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/vector/Four.h"

namespace {

using FourPlaces = float __attribute__((vector_size(16)));
using FourShades = int __attribute__((vector_size(16)));

// Red with opacity 0.5 gives 127.5 + 0.5 = 128 for both opacity and red, so 0x80800000.
Dot Multiplied(glm::vec4 colour) {
    const glm::ivec4 bytes = glm::vec4(glm::vec3(colour), 1) * (colour.w * 255) + 0.5f;
    return Dot(bytes.w) << 24 | Dot(bytes.x << 16 | bytes.y << 8 | bytes.z);
}

/// Multiplies pixels by `shares`/255. The result is rounded exactly, so that opaque pixels stay opaque under any number
/// of layers.
Four Weakened(Four dots, Four shares) {
    const Half share = Half(shares | shares << 16);
    // The highest sum is 255 * 255 + 128 = 65153. Adding its upper byte, 254, gives 65407, which
    // still fits in 16 bits and has 255 as its upper byte.
    const Half low = BlueAndRed(dots) * share + 128, high = GreenAndOpacity(dots) * share + 128;
    return Joined(low + (low >> 8), high + (high >> 8));
}

template <class InkAt>
void LayInk(Dot* onto, int count, const std::uint32_t* covers, InkAt inkAt) {
    auto laid = [&](int i, Four under) {
        const Four ink = Weakened(inkAt(i), FourAt(covers + i));
        // As long as no channel is greater than its opacity, this sum stays within 255 and can't
        // spill into the next channel.
        return ink + Weakened(under, 255 - (ink >> 24));
    };
    int i = 0;
    for (; i + 4 <= count; i += 4) {
        const Four dots = laid(i, FourAt(onto + i));
        std::memcpy(onto + i, &dots, sizeof dots);
    }
    if (i == count) return;
    // Up to three pixels are left. They go through `last`, but `covers` is still read in fours, so
    // it needs readable entries beyond `count`.
    Four last{};
    std::memcpy(&last, onto + i, std::size_t(count - i) * sizeof(Dot));
    last = laid(i, last);
    std::memcpy(onto + i, &last, std::size_t(count - i) * sizeof(Dot));
}

}  // namespace

Brush::Brush(const Ink& ink, const glm::mat3x2& toPixels) : kind(ink.radial ? Kind::Rings : Kind::Straight) {
    const glm::mat3 place(After(toPixels, ink.place));
    if (ink.stops.size() == 1 || !(std::abs(glm::determinant(place)) > 1e-9f)) {
        kind = Kind::Plain;
        ramp[0] = Multiplied(ink.stops.back().colour);
        return;
    }
    // Scaled so that the position 1 in the gradient becomes 255, the last index of `ramp`.
    fromPixels = glm::mat3x2(glm::inverse(place)) * float(shades - 1);
    auto next = ink.stops.begin() + 1;
    for (int i = 0; i < shades; ++i) {
        const float at = float(i) / (shades - 1);
        while (next->at < at && next + 1 != ink.stops.end()) ++next;
        // The clamp holds the outer colours before the first and after the last stop; the 1e-6
        // avoids a division by zero between stops at the same position.
        const float part = std::clamp((at - next[-1].at) / std::max(next->at - next[-1].at, 1e-6f), 0.f, 1.f);
        ramp[i] = Multiplied(glm::mix(next[-1].colour, next->colour, part));
    }
}

void Brush::Lay(const Dots& onto, glm::ivec2 first, int count, const std::uint32_t* covers) const {
    Dot* const row = onto.Row(first.y) + first.x;
    if (kind == Kind::Plain) return LayInk(row, count, covers, [ink = Four{} + ramp[0]](int) { return ink; });

    const glm::vec2 start = fromPixels * glm::vec3(glm::vec2(first) + 0.5f, 1), step = fromPixels[0];
    auto along = [start, step](int axis, int i) {
        return start[axis] + step[axis] * (FourPlaces{0, 1, 2, 3} + float(i));
    };
    auto shadesAt = [this](FourPlaces places) {
        // Written so that a place that is not a number also becomes 0, a valid index.
        places = places > 0 ? places : 0;
        const auto at = __builtin_convertvector((places < shades - 1 ? places : shades - 1) + 0.5f, FourShades);
        return Four{ramp[at[0]], ramp[at[1]], ramp[at[2]], ramp[at[3]]};
    };
    if (kind == Kind::Straight) return LayInk(row, count, covers, [&](int i) { return shadesAt(along(0, i)); });
    LayInk(row, count, covers, [&](int i) {
        const FourPlaces x = along(0, i), y = along(1, i), out = x * x + y * y;
        return shadesAt(FourPlaces{std::sqrt(out[0]), std::sqrt(out[1]), std::sqrt(out[2]), std::sqrt(out[3])});
    });
}
