#include "engine/draw/raster/Raster.h"

#include <algorithm>
#include <utility>

Raster::Raster(const Dots& onto)
    : older(std::exchange(current, this)),
      onto(onto),
      clipEnd(onto.size),
      row(RoomForRow(onto.size.x)),
      upper(row),
      lower(row),
      columns(row.size()) {}

Raster::~Raster() {
    current = older;
}

void Raster::Clip(glm::ivec2 first, glm::ivec2 end) {
    clipFirst = glm::max(first, 0);
    clipEnd = glm::min(end, onto.size);
}

void Raster::Clear(Dot dot) {
    for (int y = 0; y < onto.size.y; ++y) std::fill_n(onto.Row(y), onto.size.x, dot);
}

void Raster::Upright(const Dots& picture, glm::ivec2 corner, glm::ivec2 size, RowBlend coat) {
    glm::ivec2 first = glm::max(corner, clipFirst), end = glm::min(corner + glm::abs(size), clipEnd);
    if (first.x >= end.x || first.y >= end.y || (coat.tint >> 24 == 0 && !coat.covers)) return;
    const Dots seen = onto.Part(first, end - first);
    if (size != picture.size) return Stretch(picture, size, first - corner, seen, coat);
    const Dots part = picture.Part(first - corner, seen.size);
    for (int y = 0; y < seen.size.y; ++y) LayRow(part.Row(y), seen.size.x, coat, seen.Row(y));
}

namespace {

/// Stretches a row of `dots` pixels of a picture to `pixels` pixels of the screen: finds the position on the picture
/// for each pixel of the screen. If `pixels` is negative, the picture is mirrored.
class Spread {
public:
    Spread(int dots, int pixels)
        : last(dots - 1),
          step(std::int64_t(dots) * one / pixels),
          start((pixels < 0 ? dots * one : 0) + step / 2 - one / 2) {}

    BetweenPixels At(int pixel) const {
        auto place = std::clamp(start + step * pixel, std::int64_t(0), last * one);
        int first = int(place >> 24), share = int(place >> 16 & 255);
        return {first, first + (share > 0), share};
    }

private:
    static constexpr std::int64_t one = 1 << 24;
    std::int64_t last, step, start;
};

}  // namespace

/// Draws a stretched picture. Each of its rows is stretched only once, even if it covers several rows of the screen.
void Raster::Stretch(const Dots& picture, glm::ivec2 size, glm::ivec2 skipped, const Dots& seen, RowBlend coat) {
    const Spread across(picture.size.x, size.x), down(picture.size.y, size.y);
    const int width = seen.size.x;
    for (int x = 0; x < width; ++x) columns[std::size_t(x)] = across.At(skipped.x + x);
    int inUpper = -1, inLower = -1;
    auto fill = [&](std::vector<Dot>& with, int& held, int wanted) {
        if (std::exchange(held, wanted) != wanted) SampleRow(picture.Row(wanted), columns.data(), width, with.data());
    };
    for (int y = 0; y < seen.size.y; ++y) {
        auto [first, second, share] = down.At(skipped.y + y);
        if (first == inLower) std::swap(upper, lower), std::swap(inUpper, inLower);
        fill(upper, inUpper, first);
        if (share > 0) {
            fill(lower, inLower, second);
            MixRows(upper.data(), lower.data(), width, share, row.data());
        }
        LayRow(share > 0 ? row.data() : upper.data(), width, coat, seen.Row(y));
    }
}
