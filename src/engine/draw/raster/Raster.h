#pragma once

#include <array>
#include <vector>

#include "engine/draw/raster/Dots.h"

/// Draws where there is no graphics card: straight into the dots of the screen or of a picture. SDL can do that too,
/// but takes several times as long, and shows what is turned with stairs.
class Raster {
public:
    /// While it lives, batches draw with it, unless a younger one lives.
    explicit Raster(const Dots& onto);
    ~Raster();
    Raster(const Raster&) = delete;
    Raster& operator=(const Raster&) = delete;
    /// Nullptr: the graphics card draws.
    static Raster* Current() { return current; }

    /// From now on nothing is drawn before `first`, nor from `end` on.
    void Clip(glm::ivec2 first, glm::ivec2 end);
    void Unclip() { Clip({0, 0}, onto.size); }
    /// Covers everything, whatever is clipped.
    void Clear(Dot);

    /// Stretched to that size; where the size is negative, it is mirrored. `corner` is the upper left in any case.
    void Upright(const Dots& picture, glm::ivec2 corner, glm::ivec2 size, Coat);
    /// A part of a picture, turned or slanted: `toPixels` leads from the part, 0 to 1 across and down, to where it is
    /// seen. Parts of one picture meet without a seam.
    void Turned(const Dots& picture, glm::ivec2 partCorner, glm::ivec2 partSize, const glm::mat3x2& toPixels, Dot tint);

    struct Corner {
        glm::vec2 at;         ///< cut down to whole pixels
        glm::vec4 colour;     ///< red, green, blue and opacity, from 0 to 255
        glm::vec2 onPicture;  ///< from 0 to 1
    };
    /// Of plain colours, or of a picture's nearest dots in that tint. Two that share an edge share no pixel.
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
