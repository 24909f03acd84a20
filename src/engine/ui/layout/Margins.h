#pragma once

#include "engine/data/Type.h"

/// Free space inside each edge. Written as one number for all, as [horizontal, vertical], or as [left, top, right,
/// bottom].
struct Margins {
    float left = 0, top = 0, right = 0, bottom = 0;

    float Sum(int axis) const { return axis ? top + bottom : left + right; }
    /// Returns the margin at the start of an axis: the left one, or the top one.
    float Before(int axis) const { return axis ? top : left; }
    bool operator==(const Margins&) const = default;
};

template <>
struct Describe<Margins> {
    static Type Make();
};
