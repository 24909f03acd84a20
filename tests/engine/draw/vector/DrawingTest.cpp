/*
 * Checks drawings read from SVG by what they paint. Each snippet is wrapped in an svg element,
 * parsed into a Drawing and painted at scale 1 into a small array of dots. One test sums the alpha
 * of the dots and compares it with an area worked out by hand, one compares exact colours, and one
 * expects the parser to throw before anything is painted.
 */
#include "engine/draw/vector/Drawing.h"

#include <gmock/gmock.h>

#include <glm/gtc/constants.hpp>
#include <pugixml.hpp>

#include "engine/base/Error.h"

namespace {

Drawing DrawingOf(const std::string& inside) {
    pugi::xml_document file;
    EXPECT_TRUE(file.load_string(("<svg>" + inside + "</svg>").c_str())) << inside;
    return Drawing::FromSvg(file.child("svg"));
}

std::vector<Dot> PaintedSvg(const std::string& inside, glm::ivec2 size) {
    // The dots start opaque, so a dot that Paint leaves alone counts as covered and spoils both
    // the areas and the colours.
    std::vector<Dot> dots(std::size_t(size.x * size.y), 0xffabcdef);
    DrawingOf(inside).Paint({1, 0, 0, 1, 0, 0}, {dots.data(), size, size.x});
    return dots;
}

}  // namespace

TEST(DrawingTest, EachShapeCoversItsArea) {
    const float pi = glm::pi<float>();
    const std::string line = "<path fill='none' stroke='#000' stroke-width='10' ";
    // Some areas, worked out: the rounded rectangle loses four corners of 10 x 10 and gets back
    // four quarter circles, together one circle of radius 10. The arc with radius 1 is too small
    // to span 40 units, so it grows to radius 20 and gives half a circle. Dashes of 15 and gaps of
    // 5 leave 15 + 15 + 10 = 40 of the 50 units. A closed square line of width 10 covers 50 x 50
    // less 30 x 30.
    const std::pair<std::string, float> shapes[]{
        {"<rect x='3.3' y='30.6' width='20.5' height='10'/>", 205},
        {"<rect x='5' y='5' width='40' height='40' rx='10'/>", 1600 - 400 + 100 * pi},
        {"<circle cx='40' cy='40' r='30'/>", 900 * pi},
        {"<g transform='translate(40,40) rotate(30)'><ellipse rx='15' ry='5' transform='scale(2)'/></g>", 300 * pi},
        {"<path d='m10 10 40 0v40z'/>", 800},
        {"<path d='M10 40Q30 0 50 40'/>", 40 * 20 * 2 / 3.f},
        {"<path d='M40 40H60A20 20 0 1 1 40 20Z'/>", 300 * pi},
        {"<path d='M40 40H60A20 20 0 0 0 40 20Z'/>", 100 * pi},
        {"<path d='M20 40A1 1 0 0 1 60 40'/>", 200 * pi},
        {"<path d='M0 0H40V40H0ZM10 10H30V30H10Z'/>", 1600},
        {"<path d='M0 0H40V40H0ZM10 10H30V30H10Z' fill-rule='evenodd'/>", 1200},
        // The triangle is cut off at both sides of the picture.
        {"<path d='M-100 0L100 20V0Z'/>", 78 * (10 + 17.8f) / 2},
        {"<rect x='-500' y='-500' width='999' height='999'/>", 78 * 78},
        {line + "d='M10 20H60'/>", 500},
        {line + "d='M10 20H60' stroke-linecap='round'/>", 500 + 25 * pi},
        {line + "d='M10 20H60' stroke-dasharray='15 5'/>", 400},
        {line + "d='M10 10H50V50H10Z'/>", 1600},
        {line + "d='M10 10V50H50V10Z' stroke-linejoin='round'/>", 1600 - 100 + 25 * pi},
        {line + "d='M10 20H60H30' stroke-opacity='0.5' stroke-linejoin='bevel'/>",
         250},  // the second half of the line covers the first, but doesn't make it darker
    };
    for (auto& [shape, area] : shapes) {
        float covered = 0;
        // The top byte is alpha. Dots on an edge count by their fraction, so even a width of 20.5
        // can be measured.
        for (Dot dot : PaintedSvg(shape, {78, 78})) covered += float(dot >> 24) / 255;
        EXPECT_NEAR(covered, area, area * 0.006f) << shape;
    }
}

TEST(DrawingTest, ColoursRunLieOnEachOtherAndColourTheClearRim) {
    using testing::ElementsAre;
    const std::string stops = "<stop offset='0' stop-color='#f00'/><stop offset='1' stop-color='#0000ff'/>";
    const std::string units = " gradientUnits='userSpaceOnUse' ", all = "<rect width='5' height='1' fill='url(#a)'/>";
    // Colours are taken at the middle of a dot: 0.5, 1.5, 2.5 and 3.5 lie at 0, 1/3, 2/3 and 1 of
    // the way, and 4.5 keeps the last colour.
    EXPECT_THAT(PaintedSvg("<linearGradient id='a' x1='0.5' x2='3.5'" + units + ">" + stops + "</linearGradient>" + all,
                           {5, 1}),
                ElementsAre(0xffff0000, 0xffaa0055, 0xff5500aa, 0xff0000ff, 0xff0000ff));
    EXPECT_THAT(
        PaintedSvg("<linearGradient id='b'>" + stops + "</linearGradient><radialGradient id='a' xlink:href='#b'" +
                       units + "r='1' gradientTransform='matrix(3 0 0 3 2.5 .5)'/>" + all,
                   {5, 1}),
        ElementsAre(0xff5500aa, 0xffaa0055, 0xffff0000, 0xffaa0055, 0xff5500aa));
    // Alpha 0.2 gives 51, or 0x33, and the colour isn't multiplied by it. The clear dot beside the
    // paint takes over its neighbour's white, the next one stays 0.
    EXPECT_THAT(PaintedSvg("<rect width='1' height='1'/><rect width='2' height='1' fill='#fff' opacity='.2'/>", {4, 1}),
                ElementsAre(0xff333333, 0x33ffffff, 0x00ffffff, 0));
}

TEST(DrawingTest, WhatItCannotDrawIsRefusedByName) {
    for (auto [inside, word] : {std::pair{"<text>A</text>", "text"},
                                {"<circle r='1' fill='tomato'/>", "tomato"},
                                {"<circle r='1' fill='url(#late)'/>", "late"},
                                {"<radialGradient id='a'/><circle r='1' fill='url(#a)'/>", "userSpaceOnUse"},
                                {"<path d='M0 0L4 x'/>", "number"},
                                {"<path d='M0 0Z 4'/>", "path"},
                                {"<g transform='scale(2'/>", "bracket"},
                                {"<g clip-path='url(#a)'/>", "clip-path"}})
        EXPECT_THAT([text = inside] { DrawingOf(text); }, testing::ThrowsMessage<Error>(testing::HasSubstr(word)));
}
