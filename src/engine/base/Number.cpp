#include "engine/base/Number.h"

#include <charconv>
#include <string>

#include "engine/base/Letters.h"

std::optional<float> ParseNumber(std::string_view text) {
    std::string digits(Trimmed(text));
    std::erase(digits, ',');
    if (digits.starts_with('+') && !digits.starts_with("+-")) digits.erase(0, 1);
    float number = 0;
    auto [end, problem] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (problem != std::errc() || end != digits.data() + digits.size() || !std::isfinite(number)) return {};
    return number;
}
