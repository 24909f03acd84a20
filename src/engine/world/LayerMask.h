#pragma once

#include "engine/data/Type.h"

/// A set of layers. In content, it is a list of their names: `[Enemy, Wall]`.
struct LayerMask {
    unsigned bits = 0;
};

template <>
struct Describe<LayerMask> {
    static Type Make();
};
