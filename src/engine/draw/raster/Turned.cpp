#include <algorithm>
#include <bit>
#include <cstring>

#include "engine/draw/raster/Raster.h"

namespace {

/// Copies a part of a picture with a border of one pixel, which is transparent outside of the picture. The copy is
/// valid until the next call.
Dots WithRim(const Dots& picture, glm::ivec2 corner, glm::ivec2 size) {
    static std::vector<Dot> kept;  // reused, since allocating memory for a large picture takes longer than rotating it
    corner -= 1, size += 2;
    kept.assign(std::size_t(size.x * size.y), 0);
    const Dots copy{kept.data(), size, size.x};
    const glm::ivec2 first = glm::max(corner, 0), end = glm::min(corner + size, picture.size);
    for (int y = first.y; y < end.y; ++y)
        std::copy(picture.Row(y) + first.x, picture.Row(y) + end.x, copy.Row(y - corner.y) + first.x - corner.x);
    return copy;
}

/// Mixes two colours, each weighted by its opacity. `share` is the part of `b`, from 0 to 256. Two channels are
/// computed at a time.
Dot MixedByOpacity(Dot a, Dot b, Dot share) {
    if (a == b) return a;
    Dot opacity = (a >> 24) * (256 - share) + (b >> 24) * share;
    if (opacity == 0) return 0;
    if ((a ^ b) >> 24) share = (b >> 24) * share * 256 / opacity;  // a transparent pixel adds no colour
    auto mixed = [&](Dot mask) { return ((a & mask) * (256 - share) + (b & mask) * share) >> 8 & mask; };
    return opacity >> 8 << 24 | mixed(0xff00ff) | mixed(0xff00);
}

/// Interpolates between four pixels: two neighbours of the `upper` row and the two below them. If all have the same
/// opacity, which is the usual case, all channels are mixed at once.
Dot Among(const Dot* upper, const Dot* lower, Dot across, Dot down) {
    Dot any = (upper[0] | upper[1] | lower[0] | lower[1]) >> 24,
        all = (upper[0] & upper[1] & lower[0] & lower[1]) >> 24;
    if (any == 0) return 0;
    if (any != all)
        return MixedByOpacity(MixedByOpacity(upper[0], upper[1], across), MixedByOpacity(lower[0], lower[1], across),
                              down);
    using Bytes = std::uint8_t __attribute__((vector_size(8)));
    using Channels = std::uint16_t __attribute__((vector_size(16)));  // the eight channels of two pixels
    auto read = [](const Dot* two) {
        Bytes bytes;
        std::memcpy(&bytes, two, sizeof bytes);
        return __builtin_convertvector(bytes, Channels);
    };
    auto mix = [](Channels a, Channels b, Dot share) {
        return (a * std::uint16_t(256 - share) + b * std::uint16_t(share)) >> 8;
    };
    Channels both = mix(read(upper), read(lower), down);
    Channels mixed = mix(both, __builtin_shufflevector(both, both, 4, 5, 6, 7, 4, 5, 6, 7), across);
    return Dot(std::bit_cast<std::uint64_t>(__builtin_convertvector(mixed, Bytes)));
}

}  // namespace

void Raster::Turned(const Dots& picture, glm::ivec2 partCorner, glm::ivec2 partSize, const glm::mat3x2& toPixels,
                    Dot tint) {
    const glm::mat2 turn(toPixels[0] / float(partSize.x), toPixels[1] / float(partSize.y));
    const glm::vec2 middle = toPixels * glm::vec3(0.5f, 0.5f, 1);
    const glm::vec2 reach = (glm::abs(toPixels[0]) + glm::abs(toPixels[1])) / 2.f + 1.f;
    const glm::vec2 from = glm::max(middle - reach, glm::vec2(clipFirst));
    const glm::vec2 to = glm::min(middle + reach + 1.f, glm::vec2(clipEnd));
    if (!(from.x < to.x && from.y < to.y && std::abs(glm::determinant(turn)) > 1e-4f)) return;

    // Positions on `source` are relative to the centre of its first pixel. The part only fades out at the edges of the
    // whole picture.
    const Dots source = WithRim(picture, partCorner, partSize);
    const glm::vec2 least = glm::vec2(glm::greaterThan(partCorner, glm::ivec2(0))) / 2.f;
    const glm::vec2 most =
        glm::vec2(partSize + 1) - glm::vec2(glm::lessThan(partCorner + partSize, picture.size)) / 2.f;
    const glm::mat2 back = glm::inverse(turn);
    const glm::ivec2 first = from, last = to;
    Dot* const turned = row.data();
    for (int y = first.y; y < last.y; ++y) {
        const glm::vec2 start = back * (glm::vec2(first.x, y) + 0.5f - toPixels[2]) + 0.5f;
        auto placeOf = [&](int column) { return start + back[0] * float(column); };
        auto isOnPart = [&](glm::vec2 at) {
            return at.x >= least.x && at.x < most.x && at.y >= least.y && at.y < most.y;
        };
        int begin = 0, end = last.x - first.x;
        while (begin < end && !isOnPart(placeOf(begin))) ++begin;
        while (begin < end && !isOnPart(placeOf(end - 1))) --end;
        for (int column = begin; column < end; ++column) {
            const glm::ivec2 at = placeOf(column) * 256.f;
            const Dot* near = source.Row(at.y >> 8) + (at.x >> 8);
            turned[column] = Among(near, near + source.pitch, Dot(at.x & 255), Dot(at.y & 255));
        }
        LayRow(turned + begin, end - begin, {tint}, onto.Row(y) + first.x + begin);
    }
}
