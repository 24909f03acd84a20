#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <string_view>

/// Rounds toward zero. A number out of range becomes the nearest `int`, and "not a number" becomes 0.
inline int ToInt(double number) {
    if (std::isnan(number)) return 0;
    if (number >= std::numeric_limits<int>::max()) return std::numeric_limits<int>::max();
    if (number <= std::numeric_limits<int>::min()) return std::numeric_limits<int>::min();
    return int(number);
}

/// Rounds to the nearest whole number; a half goes to the even one.
inline int RoundToInt(double number) {
    return ToInt(std::nearbyint(number));
}

/// Adds two numbers that may have any value, as in a save or a server's answer. An overflow wraps around.
template <std::signed_integral T>
T WrappingSum(T a, std::type_identity_t<T> b) {
    return T(std::make_unsigned_t<T>(a) + std::make_unsigned_t<T>(b));
}
template <std::signed_integral T>
T WrappingDifference(T a, std::type_identity_t<T> b) {
    return T(std::make_unsigned_t<T>(a) - std::make_unsigned_t<T>(b));
}

inline void CountUp(int& saved) {
    saved = WrappingSum(saved, 1);
}

/// Reads a number as people write it into tables: "1,000.5", "-2e3", with spaces around it. The result doesn't depend
/// on the device's language. Returns nothing for any other text.
std::optional<float> ParseNumber(std::string_view text);
