/*
 * Stores a number after applying the variable's rounding mode, then tells the subscribers. Text
 * and number syncs both end in SetValue(), so they follow the same rounding and raise the same
 * event.
 */
#include "core/FloatVariable.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "engine/base/Error.h"
#include "engine/base/Number.h"

void IFloatVariable::SetValue(float value) {
    switch (RoundMode) {
        case RoundModeType::None:
            m_value = value;
            break;
        case RoundModeType::Trunk:
            m_value = float(ToInt(value));
            break;
        case RoundModeType::Round:
            // With the default rounding mode, halves go to the even neighbour: 2.5 becomes 2 and
            // 3.5 becomes 4.
            m_value = std::nearbyint(value);
            break;
    }
    // Raised even if the value stayed the same.
    OnUpdate.Raise();
}

void IFloatVariable::SyncValue(float number) {
    // Keeps the unrounded number, so it can differ from the current value.
    InitialValue = number;
    SetValue(number);
}

void IFloatVariable::SyncValue(std::string_view text) {
    std::string digits(text);
    auto isSpace = [](unsigned char c) { return std::isspace(c); };
    digits.erase(digits.begin(), std::find_if_not(digits.begin(), digits.end(), isSpace));
    digits.erase(std::find_if_not(digits.rbegin(), digits.rend(), isSpace).base(), digits.end());
    std::erase(digits, ',');
    // std::from_chars accepts neither a leading plus nor leading spaces. After the clean-up, "
    // +1,250.5 " is read as 1250.5.
    if (digits.starts_with('+')) digits.erase(0, 1);
    float number = 0;
    auto [end, problem] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // Also rejects empty text and trailing characters, as in "12x". Both values are still
    // unchanged then.
    if (problem != std::errc() || end != digits.data() + digits.size())
        throw Error(fmt::format("Invalid float value \"{}\"{}", text, WhereIsIt()));
    SyncValue(number);
}
