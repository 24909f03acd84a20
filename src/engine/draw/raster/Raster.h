#pragma once

#include <array>
#include <vector>

#include "engine/draw/raster/Dots.h"

/// The software renderer, for devices without a graphics card: draws straight into the pixels of the screen or of a
/// picture. SDL has one, too, but it takes several times as long and draws turned pictures with jagged edges.
class Raster {
public:
    /// Batches draw with the Raster that was made last, as long as it lives.
    explicit Raster(const Dots& onto);
    ~Raster();
    Raster(const Raster&) = delete;
    Raster& operator=(const Raster&) = delete;
    /// Nullptr: the graphics card is used.
    static Raster* Current() { return current; }

    /// From now on, only pixels from `first` up to `end`, without that one, are drawn.
    void Clip(glm::ivec2 first, glm::ivec2 end);
    void Unclip() { Clip({0, 0}, onto.size); }
    /// Fills everything, also outside the clipped area.
    void Clear(Dot);

    /// Draws a picture in this size, mirrored where that is negative. `corner` is the upper left in any case.
    void Upright(const Dots& picture, glm::ivec2 corner, glm::ivec2 size, Coat);
    /// Draws a part of a picture, turned or slanted: `toPixels` leads from the part, 0 to 1 across and down, to the
    /// screen. Neighbouring parts of one picture join without a seam.
    void Turned(const Dots& picture, glm::ivec2 partCorner, glm::ivec2 partSize, const glm::mat3x2& toPixels, Dot tint);

    struct Corner {
        glm::vec2 at;         ///< rounded down to whole pixels
        glm::vec4 colour;     ///< red, green, blue and opacity, from 0 to 255
        glm::vec2 onPicture;  ///< from 0 to 1
    };
    /// Draws a triangle in plain colours, or with a picture's nearest pixels, tinted by them. Triangles that share an
    /// edge never draw the same pixel.
    void Triangle(std::array<Corner, 3>, const Dots* picture, bool covers);

private:
    void Stretch(const Dots& picture, glm::ivec2 size, glm::ivec2 skipped, const Dots& seen, Coat);

    static inline Raster* current = nullptr;
    Raster* older;
    Dots onto;
    glm::ivec2 clipFirst{0}, clipEnd;
    std::vector<Dot> row, upper, lower;  // each as wide as `onto`
    std::vector<Midway> columns;
};
