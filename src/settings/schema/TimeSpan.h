#pragma once

#include <cstdint>

#include "engine/data/Type.h"

/// A duration in the balance, written as "[days.]hh:mm:ss".
struct TimeSpan {
    std::int64_t milliseconds = 0;
};

template <>
struct Describe<TimeSpan> {
    static Type Make();
};
