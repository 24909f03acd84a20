#pragma once

#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/data/Type.h"

struct IntRangeProperty {
    int min = 0, max = 0;
    /// A random number from `min` to `max` - 1, or `min` if both are the same.
    int Random() const { return Engine::Random().Range(min, max); }
    FIELDS(IntRangeProperty, min, max)
};
