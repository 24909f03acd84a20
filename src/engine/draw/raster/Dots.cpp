/*
 * Does the renderer's arithmetic on rows of pixels, eight at once where it can. Tint, Mix and
 * LayOver change eight pixels in place, and CombineRows leads rows of any length through them for
 * LayRow and MixRows. SampleRow and SampleTurned gather neighbouring pixels of a picture and blend
 * them with Mix. LayRow, MixRows and SampleRow write exactly `count` pixels, while ShadeRow and
 * SampleTurned write full groups of eight.
 */
#include "engine/draw/raster/Dots.h"

#include <algorithm>
#include <cstring>

// Marks what the functions FOR_EACH_PROCESSOR call. It must become a part of them, or it would only be compiled for old
// processors.
#define INLINED [[gnu::always_inline]] inline

namespace {

// Eight pixels are computed at once. They are split into two halves with two of the four channels each. A channel then
// has 16 bits, so that it can be multiplied without overflow.
using Eight = Dot __attribute__((vector_size(32)));
using Half = std::uint16_t __attribute__((vector_size(32)));
using Floats = float __attribute__((vector_size(32)));
using Whole = std::int32_t __attribute__((vector_size(32)));

// Multiplies each channel by its tint plus one, then divides by 256. A tint of 255 thus changes
// nothing, and 127 turns 200 into 200 * 128 / 256 = 100. The largest product, 255 * 256, still
// fits into 16 bits.
INLINED void Tint(Eight& dots, const Eight& tint) {
    const Half blueAndRed = (Half(dots) & 255) * ((Half(tint) & 255) + 1);
    const Half greenAndOpacity = (Half(dots) >> 8) * ((Half(tint) >> 8) + 1);
    dots = Eight(blueAndRed >> 8 | (greenAndOpacity & 0xff00));
}

/// Mixes `others` into the pixels. `shares` are the parts of the `others`, from 0 to 256.
INLINED void Mix(Eight& dots, const Eight& others, const Eight& shares) {
    // Both halves of a pixel need the share, so it is copied into the upper 16 bits too. As
    // `share` and `rest` add up to 256, no sum exceeds 255 * 256.
    const Half share = Half(shares | shares << 16), rest = 256 - share;
    const Half blueAndRed = (Half(dots) & 255) * rest + (Half(others) & 255) * share;
    const Half greenAndOpacity = (Half(dots) >> 8) * rest + (Half(others) >> 8) * share;
    dots = Eight(blueAndRed >> 8 | (greenAndOpacity & 0xff00));
}

// Adding its highest bit turns the opacity into a share up to 256: 255 becomes 256 and hides the
// lower pixel completely, 127 stays 127. As `others` are mixed with opacity 255, an opaque pixel
// below stays opaque.
INLINED void LayOver(Eight& dots, const Eight& others) {
    Mix(dots, others | 0xff000000, (others >> 24) + (others >> 31));
}

/// Reads the pixels at eight places of `row`.
INLINED void PickEight(const Dot* row, const Whole& at, Eight& to) {
    to = {row[at[0]], row[at[1]], row[at[2]], row[at[3]], row[at[4]], row[at[5]], row[at[6]], row[at[7]]};
}

/// Changes the pixels of the `first` row, eight at a time, depending on those of the `second`. The result is written to
/// `to`, which may be one of these rows.
template <class Change>
INLINED void CombineRows(const Dot* first, const Dot* second, int count, Dot* to, Change change) {
    if (count < 8) {
        for (int i = 0; i < count; ++i) {
            Eight dot{first[i]}, other{second[i]};
            change(dot, other);
            to[i] = dot[0];
        }
        return;
    }
    // The last eight pixels may overlap the eight before them, so they are computed before anything is written.
    const int last = count - 8;
    Eight dots, others, end;
    std::memcpy(&end, first + last, sizeof end);
    std::memcpy(&others, second + last, sizeof others);
    change(end, others);
    // With 10 pixels, `end` holds 2 to 9 and this loop writes 0 to 7. Pixels 2 to 7 are written
    // twice, with the same values.
    for (int i = 0; i < last; i += 8) {
        std::memcpy(&dots, first + i, sizeof dots);
        std::memcpy(&others, second + i, sizeof others);
        change(dots, others);
        std::memcpy(to + i, &dots, sizeof dots);
    }
    std::memcpy(to + last, &end, sizeof end);
}

}  // namespace

FOR_EACH_PROCESSOR void LayRow(const Dot* row, int count, RowBlend coat, Dot* onto) {
    const Eight tint = Eight{} + coat.tint;
    if (coat.covers && coat.tint == untinted)
        std::memcpy(onto, row, std::size_t(count) * sizeof(Dot));
    else if (coat.covers)
        CombineRows(row, onto, count, onto, [&](Eight& dots, const Eight&) { Tint(dots, tint); });
    else if (coat.tint == untinted)
        CombineRows(onto, row, count, onto, [](Eight& under, const Eight& dots) { LayOver(under, dots); });
    else
        CombineRows(onto, row, count, onto, [&](Eight& under, Eight& dots) {
            // This tints a copy made by CombineRows; `row` keeps its colours.
            Tint(dots, tint);
            LayOver(under, dots);
        });
}

FOR_EACH_PROCESSOR void MixRows(const Dot* first, const Dot* second, int count, int share, Dot* to) {
    const Eight shares = Eight{} + Dot(share);
    CombineRows(first, second, count, to, [&](Eight& dots, const Eight& others) { Mix(dots, others, shares); });
}

FOR_EACH_PROCESSOR void ShadeRow(glm::vec4 start, glm::vec4 step, int count, Dot* to) {
    const int shifts[] = {16, 8, 0, 24};
    Floats place{0, 1, 2, 3, 4, 5, 6, 7};
    for (; count > 0; count -= 8, to += 8, place += 8) {
        Eight dots{};
        for (int channel = 0; channel < 4; ++channel) {
            Floats part = start[channel] + 0.5f + step[channel] * place;
            // Without these limits, a negative or too large number would spill into the bits of
            // other channels. The conversion cuts off fractions, so the 0.5 above makes it round.
            part = __builtin_elementwise_min(__builtin_elementwise_max(part, Floats{}), Floats{} + 255);
            dots |= Eight(__builtin_convertvector(part, Whole)) << shifts[channel];
        }
        std::memcpy(to, &dots, sizeof dots);
    }
}

// Both neighbours are read even if `share` is 0, so `second` must be a valid place, too.
// Spread::At repeats `first` in that case.
FOR_EACH_PROCESSOR void SampleRow(const Dot* row, const BetweenPixels* places, int count, Dot* to) {
    for (; count >= 8; count -= 8, places += 8, to += 8) {
        Eight dots, others, shares;
        for (int i = 0; i < 8; ++i)
            dots[i] = row[places[i].first], others[i] = row[places[i].second], shares[i] = Dot(places[i].share);
        Mix(dots, others, shares);
        std::memcpy(to, &dots, sizeof dots);
    }
    for (; count > 0; --count, ++places) {
        Eight dot{row[places->first]};
        Mix(dot, Eight{row[places->second]}, Eight{Dot(places->share)});
        *to++ = dot[0];
    }
}

FOR_EACH_PROCESSOR void SampleTurned(const Dot* picture, glm::ivec2 size, const glm::mat3x2& toPicture, glm::vec2 start,
                                     int count, Dot* to) {
    const Floats zero{};
    const glm::vec2 end = size - 1;
    Floats column = Floats{0, 1, 2, 3, 4, 5, 6, 7} + start.x;
    for (; count > 0; count -= 8, to += 8, column += 8) {
        const Floats x = toPicture[0].x * column + toPicture[1].x * start.y + toPicture[2].x;
        const Floats y = toPicture[0].y * column + toPicture[1].y * start.y + toPicture[2].y;
        // The next column and row are read as well, so a position must lie before the last ones.
        // Others are replaced by 0, 0 to keep the reads within the picture, and their pixels are
        // cleared at the end.
        const Whole isInside = (x >= 0) & (y >= 0) & (x < end.x) & (y < end.y);
        const Whole fineX = __builtin_convertvector((isInside ? x : zero) * 256, Whole);
        const Whole fineY = __builtin_convertvector((isInside ? y : zero) * 256, Whole);
        // The lower eight bits are the share of the next pixel: 2.75 becomes 704, which is pixel 2
        // and share 192. Rows must follow each other without a gap, since `size.x` is used as
        // their distance.
        const Whole places = (fineY >> 8) * size.x + (fineX >> 8);
        const Eight across = Eight(fineX & 255);
        Eight upper, lower, next;
        PickEight(picture, places, upper);
        PickEight(picture + 1, places, next);
        Mix(upper, next, across);
        PickEight(picture + size.x, places, lower);
        PickEight(picture + size.x + 1, places, next);
        Mix(lower, next, across);
        Mix(upper, lower, Eight(fineY & 255));
        upper &= Eight(isInside);
        std::memcpy(to, &upper, sizeof upper);
    }
}

// `by` is 255 / opacity with 16 binary places, so the opacity must not be 0. A channel of 64 with
// opacity 128 becomes (64 * 130560 + 32768) >> 16 = 128.
static Dot Unmultiplied(Dot dot) {
    const Dot by = (255 << 16) / (dot >> 24);
    auto channel = [&](int shift) { return std::min(((dot >> shift & 255) * by + 0x8000) >> 16, 255u) << shift; };
    return (dot & 0xff000000) | channel(16) | channel(8) | channel(0);
}

void Unmultiply(const Dots& dots) {
    const int last = dots.size.x - 1;
    for (int y = 0; y < dots.size.y; ++y) {
        Dot *row = dots.Row(y), *above = dots.Row(std::max(y - 1, 0)),
            *below = dots.Row(std::min(y + 1, dots.size.y - 1));
        for (int x = 0; x <= last; ++x) {
            // Pixels with a borrowed colour still have opacity 0 and are skipped here, so that the
            // colour doesn't spread further.
            if (row[x] >> 24 == 0) continue;
            if (row[x] >> 24 < 255) row[x] = Unmultiplied(row[x]);
            auto lend = [colour = row[x] & 0xffffff](Dot& neighbour) {
                if (neighbour == 0) neighbour = colour;
            };
            lend(above[x]), lend(below[x]), lend(row[std::max(x - 1, 0)]), lend(row[std::min(x + 1, last)]);
        }
    }
}
