#pragma once

#include <cstring>

#include "engine/draw/raster/Dots.h"

// Four dots are worked on at once, as two halves: each has every other channel, with room to be multiplied.
using Four = Dot __attribute__((vector_size(16)));
using Half = std::uint16_t __attribute__((vector_size(16)));

inline Half BlueAndRed(Four dots) {
    return Half(dots) & 255;
}
inline Half GreenAndOpacity(Four dots) {
    return Half(dots) >> 8;
}
/// Each channel divided by 256.
inline Four Joined(Half blueAndRed, Half greenAndOpacity) {
    return Four(blueAndRed >> 8 | (greenAndOpacity & 0xff00));
}

inline Four FourAt(const Dot* first) {
    Four dots;
    std::memcpy(&dots, first, sizeof dots);
    return dots;
}
