#pragma once

#include "engine/data/Type.h"

/// A colour in the balance, each component from 0 to 1.
struct Rgba {
    float r = 0, g = 0, b = 0, a = 0;
    FIELDS(Rgba, r, g, b, a)
};
