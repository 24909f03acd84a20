#pragma once

#include <vector>

#include "engine/draw/raster/Dots.h"

/// What a shape is filled with: one colour, or colours that run into each other.
struct Ink {
    struct Stop {
        float at;
        glm::vec4 colour;  ///< red, green, blue and opacity, from 0 to 1
    };
    std::vector<Stop> stops;  ///< in their order; without any, nothing is painted
    bool radial = false;
    /// Maps the space in which the colours run from 0 to 1, along x or outwards from 0, 0, to that of the shape.
    glm::mat3x2 place{1, 0, 0, 1, 0, 0};
};

/// An ink prepared for painting in one size, on pixels whose colours are multiplied by their opacity.
class Brush {
public:
    Brush(const Ink&, const glm::mat3x2& toPixels);
    /// Paints so many pixels of a row, from `first` on; `covers` says how much of each is covered, from 0 to 255.
    void Lay(const Dots& onto, glm::ivec2 first, int count, const std::uint32_t* covers) const;

private:
    static constexpr int shades = 256;
    enum class Kind { Plain, Straight, Rings } kind;
    glm::mat3x2 fromPixels{0};
    Dot ramp[shades];
};

/// The transform that applies `inner` first and `outer` after it.
inline glm::mat3x2 After(const glm::mat3x2& outer, const glm::mat3x2& inner) {
    return outer * glm::mat3(inner);
}
