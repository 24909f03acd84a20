#pragma once

#include <chrono>
#include <string>
#include <string_view>

struct RemainingTimeFormatter {
    /// For example "1d 5h", "3h 15m" or "0m", in the player's language.
    static std::string Format(std::chrono::milliseconds left);
    /// Fills hours and minutes into a term such as "{0}h {1}m". After a colon, minutes have two digits: "3:05 h".
    static std::string HoursAndMinutes(std::chrono::minutes left, std::string_view term = "common.hoursminutes");
};
