#pragma once

#include <array>
#include <vector>

#include "engine/draw/raster/Dots.h"

/// The software renderer, for devices without a graphics card. It draws directly into the pixels of the screen or of a
/// picture. SDL has a software renderer, too, but that takes several times as long and draws rotated pictures with
/// jagged edges.
class Raster {
public:
    /// While this Raster exists, all batches draw with it, unless a newer one exists.
    explicit Raster(const Dots& onto);
    ~Raster();
    Raster(const Raster&) = delete;
    Raster& operator=(const Raster&) = delete;
    /// Returns nullptr if the graphics card draws.
    static Raster* Current() { return current; }

    /// From now on, draws only pixels from `first` up to, but not including, `end`.
    void Clip(glm::ivec2 first, glm::ivec2 end);
    void Unclip() { Clip({0, 0}, onto.size); }
    /// Fills all pixels, even outside of the area that Clip() has set.
    void Clear(Dot);

    /// Draws a picture in this size. A negative width or height mirrors it; `corner` is its upper left corner in any
    /// case.
    void Upright(const Dots& picture, glm::ivec2 corner, glm::ivec2 size, RowBlend);
    /// Draws a part of a picture, rotated or slanted. `toPixels` converts positions on the part, 0 to 1 from left to
    /// right and from top to bottom, to the screen. Neighbouring parts of a picture join without a gap.
    void Turned(const Dots& picture, glm::ivec2 partCorner, glm::ivec2 partSize, const glm::mat3x2& toPixels, Dot tint);

    struct Corner {
        glm::vec2 at;         ///< rounded down to whole pixels when drawn
        glm::vec4 colour;     ///< red, green, blue and opacity, from 0 to 255
        glm::vec2 onPicture;  ///< position on the picture, from 0 to 1
    };
    /// Draws a triangle in the colours of its corners. If there is a picture, its nearest pixels are multiplied by
    /// these colours. Triangles with a common edge never draw the same pixel.
    void Triangle(std::array<Corner, 3>, const Dots* picture, bool covers);

private:
    void Stretch(const Dots& picture, glm::ivec2 size, glm::ivec2 skipped, const Dots& seen, RowBlend);

    static inline Raster* current = nullptr;
    Raster* older;
    Dots onto;
    glm::ivec2 clipFirst{0}, clipEnd;
    std::vector<Dot> row, upper, lower;  // each has room for a row of `onto`
    std::vector<BetweenPixels> columns;
};
