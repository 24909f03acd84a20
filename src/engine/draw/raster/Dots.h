#pragma once

#include <cstdint>
#include <glm/glm.hpp>

using Dot = std::uint32_t;  ///< 0xAARRGGBB
constexpr Dot untinted = 0xffffffff;

/// A rectangle of dots in somebody else's memory.
struct Dots {
    Dot* first = nullptr;
    glm::ivec2 size{0};
    int pitch = 0;  ///< dots from one row to the next

    Dot* Row(int y) const { return first + std::ptrdiff_t(y) * pitch; }
    Dots Part(glm::ivec2 corner, glm::ivec2 extent) const { return {Row(corner.y) + corner.x, extent, pitch}; }
};

/// How dots are laid on others.
struct Coat {
    Dot tint = untinted;  ///< multiplies each of their channels
    bool covers = false;  ///< they replace what lies there, whatever their opacity
};

void LayRow(const Dot* row, int count, Coat, Dot* onto);
/// Channel by channel. `share` is that of the second, from 0 to 256.
void MixRows(const Dot* first, const Dot* second, int count, int share, Dot* to);

/// A place between two dots of a row or a column.
struct Midway {
    int first, second, share;
};
/// Gives `to` a dot for each of the places in the row.
void SampleRow(const Dot* row, const Midway* places, int count, Dot* to);

/// For dots whose colours were multiplied by their opacity while they were painted. Clear ones take the colour of a
/// neighbour that isn't: it shows where the picture is stretched.
void Unmultiply(const Dots&);
