#include "engine/draw/vector/Drawing.h"

#include <algorithm>

static Dot Unmultiplied(Dot dot) {
    const Dot by = (255 << 16) / (dot >> 24);
    auto channel = [&](int shift) { return std::min(((dot >> shift & 255) * by + 0x8000) >> 16, 255u) << shift; };
    return (dot & 0xff000000) | channel(16) | channel(8) | channel(0);
}

/// Clear dots take the colour of a neighbour that isn't: it shows where the picture is stretched.
static void Unmultiply(const Dots& dots) {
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

void Drawing::Paint(const glm::mat3x2& toPixels, const Dots& onto) const {
    for (int y = 0; y < onto.size.y; ++y) std::fill_n(onto.Row(y), onto.size.x, 0);
    Filler filler(onto);
    for (auto& [path, place, fill, stroke, rule, pen] : shapes) {
        const glm::mat3x2 seen = After(toPixels, place);
        const auto lines = path.InPixels(seen);
        if (!fill.stops.empty()) filler.Fill(lines, rule, Brush(fill, seen));
        // A line is equally wide all around, also where its shape is pressed flat.
        const glm::mat2 rows = glm::transpose(glm::mat2(seen));
        const float scale = (glm::length(rows[0]) + glm::length(rows[1])) / 2;
        if (!stroke.stops.empty()) filler.Fill(pen.Trace(lines, scale), Filler::Rule::NonZero, Brush(stroke, seen));
    }
    Unmultiply(onto);
}
