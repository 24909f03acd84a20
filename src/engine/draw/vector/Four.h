#pragma once

#include <cstring>

#include "engine/draw/raster/Dots.h"

// Four pixels are computed at once. They are split into two halves with two of the four channels each. A channel then
// has 16 bits, so that it can be multiplied without overflow.
using Four = Dot __attribute__((vector_size(16)));
using Half = std::uint16_t __attribute__((vector_size(16)));

inline Half BlueAndRed(Four dots) {
    return Half(dots) & 255;
}
inline Half GreenAndOpacity(Four dots) {
    return Half(dots) >> 8;
}
/// Divides each channel by 256, and joins both halves.
inline Four Joined(Half blueAndRed, Half greenAndOpacity) {
    return Four(blueAndRed >> 8 | (greenAndOpacity & 0xff00));
}

inline Four FourAt(const Dot* first) {
    Four dots;
    std::memcpy(&dots, first, sizeof dots);
    return dots;
}
