#include "engine/draw/raster/Dots.h"

#include <algorithm>
#include <cstring>

#include "engine/draw/raster/Four.h"

namespace {

Four Tinted(Four dots, Four tint) {
    return Joined(BlueAndRed(dots) * (BlueAndRed(tint) + 1), GreenAndOpacity(dots) * (GreenAndOpacity(tint) + 1));
}

/// Mixes pixels. `shares` are the parts of the `second` ones, from 0 to 256.
Four Mixed(Four first, Four second, Four shares) {
    Half share = Half(shares | shares << 16), rest = 256 - share;
    return Joined(BlueAndRed(first) * rest + BlueAndRed(second) * share,
                  GreenAndOpacity(first) * rest + GreenAndOpacity(second) * share);
}

Four Over(Four dots, Four under) {
    return Mixed(under, dots | 0xff000000, (dots >> 24) + (dots >> 31));
}

/// Combines two rows, four pixels at a time. `to` may be the same row as `first` or `second`.
template <class Combine>
void CombineRows(const Dot* first, const Dot* second, int count, Dot* to, Combine combine) {
    if (count < 4) {
        for (int i = 0; i < count; ++i) to[i] = combine(Four{first[i]}, Four{second[i]})[0];
        return;
    }
    // The last four pixels may overlap the four before them, so they are computed before anything is written.
    const int last = count - 4;
    const Four end = combine(FourAt(first + last), FourAt(second + last));
    for (int i = 0; i < last; i += 4) {
        Four dots = combine(FourAt(first + i), FourAt(second + i));
        std::memcpy(to + i, &dots, sizeof dots);
    }
    std::memcpy(to + last, &end, sizeof end);
}

}  // namespace

void LayRow(const Dot* row, int count, Coat coat, Dot* onto) {
    const Four tint = Four{} + coat.tint;
    if (coat.covers && coat.tint == untinted)
        std::memcpy(onto, row, std::size_t(count) * sizeof(Dot));
    else if (coat.covers)
        CombineRows(row, onto, count, onto, [&](Four dots, Four) { return Tinted(dots, tint); });
    else if (coat.tint == untinted)
        CombineRows(row, onto, count, onto, [](Four dots, Four under) { return Over(dots, under); });
    else
        CombineRows(row, onto, count, onto, [&](Four dots, Four under) { return Over(Tinted(dots, tint), under); });
}

void MixRows(const Dot* first, const Dot* second, int count, int share, Dot* to) {
    const Four shares = Four{} + Dot(share);
    CombineRows(first, second, count, to, [&](Four a, Four b) { return Mixed(a, b, shares); });
}

void SampleRow(const Dot* row, const Midway* places, int count, Dot* to) {
    for (; count >= 4; count -= 4, places += 4, to += 4) {
        auto &a = places[0], &b = places[1], &c = places[2], &d = places[3];
        Four dots = Mixed(Four{row[a.first], row[b.first], row[c.first], row[d.first]},
                          Four{row[a.second], row[b.second], row[c.second], row[d.second]},
                          Four{Dot(a.share), Dot(b.share), Dot(c.share), Dot(d.share)});
        std::memcpy(to, &dots, sizeof dots);
    }
    for (; count > 0; --count, ++places)
        *to++ = Mixed(Four{row[places->first]}, Four{row[places->second]}, Four{Dot(places->share)})[0];
}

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
            if (row[x] >> 24 == 0) continue;
            if (row[x] >> 24 < 255) row[x] = Unmultiplied(row[x]);
            auto lend = [colour = row[x] & 0xffffff](Dot& neighbour) {
                if (neighbour == 0) neighbour = colour;
            };
            lend(above[x]), lend(below[x]), lend(row[std::max(x - 1, 0)]), lend(row[std::min(x + 1, last)]);
        }
    }
}
