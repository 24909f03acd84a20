#include "engine/base/Number.h"

#include <string>

#include "engine/base/Letters.h"
#include "engine/base/NumberIn.h"

std::optional<float> ParseNumber(std::string_view text) {
    std::string digits(Trimmed(text));
    std::erase(digits, ',');
    if (digits.starts_with('+') && !digits.starts_with("+-")) digits.erase(0, 1);
    auto number = NumberIn<float>(digits);
    return number && std::isfinite(*number) ? number : std::nullopt;
}
