#pragma once

#include <cmath>
#include <cstdint>
#include <limits>
#include <optional>
#include <string_view>

/// Cuts toward zero; what doesn't fit becomes the nearest number that does, and "not a number" becomes 0.
inline int ToInt(double number) {
    if (std::isnan(number)) return 0;
    if (number >= std::numeric_limits<int>::max()) return std::numeric_limits<int>::max();
    if (number <= std::numeric_limits<int>::min()) return std::numeric_limits<int>::min();
    return int(number);
}

/// To the nearest whole number; a half goes to the even one.
inline int RoundToInt(double number) {
    return ToInt(std::nearbyint(number));
}

/// A number as people write it into tables, on every device alike: "1,000.5", "-2e3", with spaces around it. Nothing
/// for any other text.
std::optional<float> ParseNumber(std::string_view text);
