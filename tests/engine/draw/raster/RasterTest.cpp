/*
 * Draws small sheets onto each other with the raster alone and compares the resulting dots. A dot
 * holds alpha in its top byte, followed by red, green and blue. A Sheet owns its dots and lends
 * them out as Dots, so it has to outlive the Raster that draws on it.
 */
#include "engine/draw/raster/Raster.h"

#include <gmock/gmock.h>

using testing::Each;
using testing::ElementsAre;

namespace {

constexpr Dot blackDot = 0xff000000, whiteDot = 0xffffffff;

struct Sheet {
    Sheet(glm::ivec2 size, Dot all) : size(size), dots(std::size_t(size.x * size.y), all) {}
    explicit Sheet(std::vector<Dot> row) : size(row.size(), 1), dots(std::move(row)) {}
    operator Dots() { return {dots.data(), size, size.x}; }

    glm::ivec2 size;
    std::vector<Dot> dots;
};

}  // namespace

TEST(RasterTest, EachDotOfARowOfAnyLengthIsTintedAndLaidOnce) {
    // Orange with alpha 0x80 laid once over blue gives red 0x80, green 0x40 and about half the
    // blue; a second layer would shift these. With covers, the dot replaces the old one, alpha
    // included.
    for (int width = 1; width < 10; ++width)
        for (auto [coat, seen] : {std::pair<RowBlend, Dot>{{}, 0xff80407e},
                                  {{.tint = 0x80ff00ff}, 0xff3f00bf},
                                  {{.covers = true}, 0x80ff8000}}) {
            Sheet screen({width, 2}, 0xff0000ff), orange({width, 2}, 0x80ff8000);
            Raster{screen}.Upright(orange, {0, 0}, orange.size, coat);
            EXPECT_THAT(screen.dots, Each(seen)) << width;
        }
}

TEST(RasterTest, APictureIsStretchedMirroredAndCutOff) {
    auto seen = [](int at, int width) {
        Sheet screen({4, 1}, 0), picture({blackDot, whiteDot});
        Raster{screen}.Upright(picture, {at, -1}, {width, 3}, {});
        return screen.dots;
    };
    // The centres of the four dots fall on 0, 1/4, 3/4 and 1 of the way from black to white.
    EXPECT_THAT(seen(0, 4), ElementsAre(blackDot, 0xff3f3f3f, 0xffbfbfbf, whiteDot));
    EXPECT_THAT(seen(-2, 4), ElementsAre(0xffbfbfbf, whiteDot, 0, 0));
    EXPECT_THAT(seen(1, -2), ElementsAre(0, whiteDot, blackDot, 0));
    EXPECT_THAT(seen(3, 1), ElementsAre(0, 0, 0, 0xff7f7f7f));
    EXPECT_THAT(seen(4, 2), Each(0));
}

TEST(RasterTest, TrianglesAroundAPointLeaveNoGapAndNeverOverlap) {
    Sheet screen({16, 16}, blackDot);
    Raster raster(screen);
    // The rim lies outside the sheet, so the five triangles cover it completely. Half white on
    // black gives 0x80 once; a gap would stay black and an overlap would be brighter.
    const glm::vec2 rim[] = {{-9, -9}, {7, -20}, {30, -1}, {21, 21}, {-3, 40}};
    auto corner = [](glm::vec2 at) { return Raster::Corner{at, {255, 255, 255, 128}, {}}; };
    for (int i = 0; i < 5; ++i)
        raster.Triangle({corner({7, 7}), corner(rim[i]), corner(rim[(i + 1) % 5])}, nullptr, false);
    EXPECT_THAT(screen.dots, Each(0xff808080));
}
