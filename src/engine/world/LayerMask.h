#pragma once

#include "engine/data/Type.h"

/// Some layers, written as a list of their names: `[Enemy, Wall]`.
struct LayerMask {
    unsigned bits = 0;
};

template <>
struct Describe<LayerMask> {
    static Type Make();
};
