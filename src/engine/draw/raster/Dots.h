#pragma once

#include <cstdint>
#include <glm/glm.hpp>

using Dot = std::uint32_t;  ///< a pixel, 0xAARRGGBB
constexpr Dot untinted = 0xffffffff;

/// A rectangle of pixels. It doesn't own their memory.
struct Dots {
    Dot* first = nullptr;
    glm::ivec2 size{0};
    int pitch = 0;  ///< number of pixels from the start of a row to the start of the next

    Dot* Row(int y) const { return first + std::ptrdiff_t(y) * pitch; }
    Dots Part(glm::ivec2 corner, glm::ivec2 extent) const { return {Row(corner.y) + corner.x, extent, pitch}; }
};

/// How a row of pixels is drawn over another row.
struct RowBlend {
    Dot tint = untinted;  ///< multiplied with each channel of the pixels
    bool covers = false;  ///< replaces the pixels below, whatever the opacity
};

/// A function for whole rows is compiled twice, since processors with AVX2 need only half the time for it. When the
/// game starts, the form that suits the processor is chosen.
#ifdef __x86_64__
#define FOR_EACH_PROCESSOR [[gnu::target_clones("avx2", "default")]]
#else
#define FOR_EACH_PROCESSOR
#endif

FOR_EACH_PROCESSOR void LayRow(const Dot* row, int count, RowBlend, Dot* onto);
/// Mixes two rows of pixels. `share` is the part of the second row, from 0 to 256.
FOR_EACH_PROCESSOR void MixRows(const Dot* first, const Dot* second, int count, int share, Dot* to);

/// Returns how many pixels a row needs for the functions below that write eight at a time, also at its end.
constexpr std::size_t RoomForRow(int count) {
    return std::size_t(count) + 7;
}
/// Fills a row with a gradient. `start` is the colour of its first pixel and `step` what each pixel adds: red, green,
/// blue and opacity, from 0 to 255. `to` must have RoomForRow(count).
FOR_EACH_PROCESSOR void ShadeRow(glm::vec4 start, glm::vec4 step, int count, Dot* to);

/// A position between two pixels of a row or a column. `share` is the part of the second pixel, from 0 to 256.
struct BetweenPixels {
    int first, second, share;
};
/// Writes the colours at these positions of a row to `to`.
FOR_EACH_PROCESSOR void SampleRow(const Dot* row, const BetweenPixels* places, int count, Dot* to);

/// Writes the colours of a picture along a row of the screen to `to`, interpolated between the four nearest pixels.
/// `toPicture` converts positions on the screen to positions on the picture, where the centre of the first pixel is at
/// 0, 0. `start` is the centre of the row's first pixel. Outside of the picture, the colour is transparent. The picture
/// must be at least two pixels wide and high, and `to` must have RoomForRow(count).
FOR_EACH_PROCESSOR void SampleTurned(const Dot* picture, glm::ivec2 size, const glm::mat3x2& toPicture, glm::vec2 start,
                                     int count, Dot* to);

/// Divides the colours by their opacity, with which they were multiplied while painting. Transparent pixels get the
/// colour of a visible neighbour, since stretching the picture mixes them into its edges.
void Unmultiply(const Dots&);
