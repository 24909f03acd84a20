#include "engine/base/Number.h"

#include <charconv>
#include <string>

std::optional<float> ParseNumber(std::string_view text) {
    constexpr const char* spaces = " \t\r\n\v\f";
    text.remove_prefix(std::min(text.find_first_not_of(spaces), text.size()));
    std::string digits(text.substr(0, text.find_last_not_of(spaces) + 1));
    std::erase(digits, ',');
    if (digits.starts_with('+') && !digits.starts_with("+-")) digits.erase(0, 1);
    float number = 0;
    auto [end, problem] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (problem != std::errc() || end != digits.data() + digits.size() || !std::isfinite(number)) return {};
    return number;
}
