#pragma once

#include <vector>

#include "engine/draw/raster/Dots.h"

/// What a shape or its border is painted with: one colour or a gradient.
struct Ink {
    struct Stop {
        float at;
        glm::vec4 colour;  ///< red, green, blue and opacity, from 0 to 1
    };
    std::vector<Stop> stops;  ///< in the order of their positions; if there are none, nothing is painted
    bool radial = false;
    /// Converts the gradient's own coordinates to those of the shape. A linear gradient goes from 0 to 1 along x, a
    /// radial one from 0, 0 to the distance 1.
    glm::mat3x2 place{1, 0, 0, 1, 0, 0};
};

/// An Ink prepared for painting at one size. It paints onto pixels whose colours are multiplied by their opacity.
class Brush {
public:
    Brush(const Ink&, const glm::mat3x2& toPixels);
    /// Paints `count` pixels of a row, from `first` on. `covers` has the covered part of each pixel, from 0 to 255.
    void Lay(const Dots& onto, glm::ivec2 first, int count, const std::uint32_t* covers) const;

private:
    static constexpr int shades = 256;
    enum class Kind { Plain, Straight, Rings } kind;
    glm::mat3x2 fromPixels{0};
    Dot ramp[shades];
};

/// Returns the transform that applies first `inner`, then `outer`.
inline glm::mat3x2 After(const glm::mat3x2& outer, const glm::mat3x2& inner) {
    return outer * glm::mat3(inner);
}
