/*
 * Draws triangles row by row. Triangle() moves the corners to whole pixels and sorts them from top
 * to bottom, then Edge finds where each row begins and ends, and Slope gives the colour or the
 * position on the picture at each pixel. The colours of a row are collected in the member `row`,
 * which other drawing methods also overwrite, and LayRow blends them onto the target.
 */
#include <algorithm>

#include "engine/draw/raster/Raster.h"

namespace {

/// A value that is given at the corners of a triangle and interpolated linearly between them.
template <class T>
struct Slope {
    // `area` must be the cross product of the same two sides, b.x * c.y - b.y * c.x, and not 0;
    // its sign cancels out. With corners at (0, 0), (4, 0), (0, 4) and values 0, 100, 0, `across`
    // is 100 * 4 / 16 = 25 and `down` is 0.
    Slope(const std::array<Raster::Corner, 3>& corners, T Raster::Corner::*value, float area)
        : origin(corners[0].at - 0.5f), there(corners[0].*value) {
        glm::vec2 b = corners[1].at - corners[0].at, c = corners[2].at - corners[0].at;
        T toB = corners[1].*value - there, toC = corners[2].*value - there;
        across = (toB * c.y - toC * b.y) / area;
        down = (toC * b.x - toB * c.x) / area;
    }
    /// Returns the value at the centre of a pixel.
    T At(int x, int y) const { return there + across * (float(x) - origin.x) + down * (float(y) - origin.y); }

    // Half a pixel is already subtracted, so that At() can take whole pixels and still measure
    // from their centres.
    glm::vec2 origin;
    T there, across, down;
};

struct Edge {
    Edge(glm::dvec2 top, glm::dvec2 bottom) : top(top), slope((bottom.x - top.x) / (bottom.y - top.y)) {}
    /// Returns the first pixel of the row `y` whose centre isn't left of the edge.
    int FirstRightOf(int y) const {
        double x = top.x + slope * (y + 0.5 - top.y) - 0.5;
        // Rounds up, also below zero: 2.25 becomes 3, and -1.5 becomes -1.
        return int(x) + (int(x) < x);
    }

    glm::dvec2 top;
    double slope;
};

Dot DotOf(glm::vec4 colour) {
    auto byte = [](float part) { return Dot(int(std::min(std::max(part + 0.5f, 0.f), 255.f))); };
    return byte(colour.w) << 24 | byte(colour.x) << 16 | byte(colour.y) << 8 | byte(colour.z);
}

glm::vec4 ColourOf(Dot dot) {
    return {dot >> 16 & 255, dot >> 8 & 255, dot & 255, dot >> 24};
}

// A place of 0.6 in a picture 4 pixels wide is pixel 2. A place of 1 would be pixel 4 and is
// limited to 3.
Dot NearestOf(const Dots& picture, glm::vec2 place) {
    glm::ivec2 at = glm::clamp(place * glm::vec2(picture.size), glm::vec2(0), glm::vec2(picture.size - 1));
    return picture.Row(at.y)[at.x];
}

}  // namespace

void Raster::Triangle(std::array<Corner, 3> corners, const Dots* picture, bool covers) {
    for (auto& corner : corners) {
        // Written as a negation so that NaN is rejected as well. The limit keeps the conversion to
        // int in range.
        if (!(std::abs(corner.at.x) + std::abs(corner.at.y) < 1e8f)) return;
        corner.at = glm::ivec2(corner.at);
    }
    std::ranges::sort(corners, {}, [](const Corner& corner) { return corner.at.y; });
    const glm::dvec2 top = corners[0].at, middle = corners[1].at, bottom = corners[2].at;
    const auto area = float((middle.x - top.x) * (bottom.y - top.y) - (middle.y - top.y) * (bottom.x - top.x));
    if (area == 0) return;
    const bool isEven = corners[0].colour == corners[1].colour && corners[0].colour == corners[2].colour;
    const Dot even = DotOf(corners[0].colour);
    // A level `upper` or `lower` edge has no usable slope, but then no row lies beside it and it
    // isn't asked. `whole` can't be level, since the area would be 0.
    const Edge whole(top, bottom), upper(top, middle), lower(middle, bottom);

    auto layRows = [&](RowBlend coat, auto fill) {
        for (int y = std::max(int(top.y), clipFirst.y); y < std::min(int(bottom.y), clipEnd.y); ++y) {
            // The left end is included and the right end isn't. Triangles that share an edge
            // compute the same number for it, so each pixel goes to one side.
            const int along = whole.FirstRightOf(y), around = (y < middle.y ? upper : lower).FirstRightOf(y);
            const int first = std::max(std::min(along, around), clipFirst.x);
            const int count = std::min(std::max(along, around), clipEnd.x) - first;
            if (count <= 0) continue;
            fill(first, y, count);
            LayRow(row.data(), count, coat, onto.Row(y) + first);
        }
    };
    auto layDots = [&](RowBlend coat, auto dotAt) {
        layRows(coat, [&](int first, int y, int count) {
            std::generate_n(row.data(), count, [&, x = first]() mutable { return dotAt(x++, y); });
        });
    };
    if (!picture && isEven) {  // all rows are alike
        const auto [left, right] = std::minmax({top.x, middle.x, bottom.x});
        // LayRow only reads `row`, so filling it once, for the widest possible row, is enough.
        std::fill_n(row.data(), std::min(int(right - left), onto.size.x), even);
        return layRows({untinted, covers}, [](int, int, int) {});
    }
    const Slope colour(corners, &Corner::colour, area);
    if (!picture)
        return layRows({untinted, covers}, [&](int first, int y, int count) {
            ShadeRow(colour.At(first, y), colour.across, count, row.data());
        });
    const Slope place(corners, &Corner::onPicture, area);
    if (isEven) return layDots({even, covers}, [&](int x, int y) { return NearestOf(*picture, place.At(x, y)); });
    layDots({untinted, covers}, [&](int x, int y) {
        return DotOf(ColourOf(NearestOf(*picture, place.At(x, y))) * colour.At(x, y) / 255.f);
    });
}
