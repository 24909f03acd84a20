#pragma once

#include "engine/data/Type.h"

/// A range from which an amount is rolled each time, both ends included.
struct RangeProperty {
    float min = 0, max = 0;
    float Random() const;
    int RandomInt() const;
    FIELDS(RangeProperty, min, max)
};
