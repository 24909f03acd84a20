#pragma once

#include <cstring>

#include "engine/draw/raster/Dots.h"

// Four pixels are computed at once, in two halves: each half has every other channel, with twice the bits, so that it
// can be multiplied.
using Four = Dot __attribute__((vector_size(16)));
using Half = std::uint16_t __attribute__((vector_size(16)));

inline Half BlueAndRed(Four dots) {
    return Half(dots) & 255;
}
inline Half GreenAndOpacity(Four dots) {
    return Half(dots) >> 8;
}
/// Joins both halves, each channel divided by 256.
inline Four Joined(Half blueAndRed, Half greenAndOpacity) {
    return Four(blueAndRed >> 8 | (greenAndOpacity & 0xff00));
}

inline Four FourAt(const Dot* first) {
    Four dots;
    std::memcpy(&dots, first, sizeof dots);
    return dots;
}
