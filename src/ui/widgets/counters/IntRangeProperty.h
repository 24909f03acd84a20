#pragma once

#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/data/Type.h"

struct IntRangeProperty {
    int min = 0, max = 0;
    /// Never `max` itself, unless that is `min`.
    int Random() const { return Engine::Random().Range(min, max); }
    FIELDS(IntRangeProperty, min, max)
};
