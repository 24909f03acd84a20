/*
 * Compares floats, vectors and colours with a tolerance for rounding errors.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>
#include <limits>

/// Whether two numbers are equal apart from rounding errors.
inline bool Approximately(float a, float b) {
    // The tolerance grows with the numbers: 1 at a million, but almost nothing near 0, so 0 and
    // 0.000001 differ.
    return std::abs(a - b) <
           std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
}

template <glm::length_t n>
bool Approximately(glm::vec<n, float> a, glm::vec<n, float> b) {
    // Vectors less than 0.00001 apart are equal, however long they are.
    return glm::dot(a - b, a - b) < 1e-10f;
}

template <class C>
    requires requires(C colour) { colour.r + colour.g + colour.b + colour.a; }
bool Approximately(const C& a, const C& b) {
    return Approximately(glm::vec4(a.r, a.g, a.b, a.a), glm::vec4(b.r, b.g, b.b, b.a));
}
