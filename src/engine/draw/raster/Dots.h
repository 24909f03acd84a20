#pragma once

#include <cstdint>
#include <glm/glm.hpp>

using Dot = std::uint32_t;  ///< 0xAARRGGBB
constexpr Dot untinted = 0xffffffff;

/// A rectangle of pixels in memory that belongs to somebody else.
struct Dots {
    Dot* first = nullptr;
    glm::ivec2 size{0};
    int pitch = 0;  ///< dots from one row to the next

    Dot* Row(int y) const { return first + std::ptrdiff_t(y) * pitch; }
    Dots Part(glm::ivec2 corner, glm::ivec2 extent) const { return {Row(corner.y) + corner.x, extent, pitch}; }
};

/// How a row of pixels is drawn on another one.
struct Coat {
    Dot tint = untinted;  ///< multiplies each channel
    bool covers = false;  ///< replaces what lies there, whatever the opacity
};

void LayRow(const Dot* row, int count, Coat, Dot* onto);
/// Mixes two rows channel by channel. `share` is that of the second one, from 0 to 256.
void MixRows(const Dot* first, const Dot* second, int count, int share, Dot* to);

/// A place between two pixels of a row or a column; `share` is that of the second one.
struct Midway {
    int first, second, share;
};
/// Fills `to` with the row's colours at these places.
void SampleRow(const Dot* row, const Midway* places, int count, Dot* to);

/// Divides the colours by their opacity, with which they were multiplied while they were painted. Transparent pixels
/// take the colour of a visible neighbour: it shows where the picture is stretched.
void Unmultiply(const Dots&);
