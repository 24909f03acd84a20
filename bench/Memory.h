#pragma once

#include <cstddef>

/// What the program has asked of the heap. Whatever lives takes a piece of it: an object, a routine, a subscription.
struct Memory {
    static inline std::size_t asked = 0, living = 0;  ///< pieces: ever asked for, and not yet given back
};
