#pragma once

#include "engine/data/Type.h"

/// Space kept free inside an edge. Written as one number for all four, [across, up], or [left, top, right, bottom].
struct Margins {
    float left = 0, top = 0, right = 0, bottom = 0;

    float Sum(int axis) const { return axis ? top + bottom : left + right; }
    /// The margin on the side from which an axis is laid out: the left or the top.
    float Before(int axis) const { return axis ? top : left; }
    bool operator==(const Margins&) const = default;
};

template <>
struct Describe<Margins> {
    static Type Make();
};
