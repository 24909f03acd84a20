#pragma once

#include <chrono>
#include <string>
#include <vector>

struct RemainingTimeFormatter {
    /// For example "1d 5h", "3h 15m" or "0m", in the player's language.
    static std::string Format(std::chrono::milliseconds left);
    /// The values for a term such as "common.hoursminutes": the hours, the minutes, and the minutes with two digits for
    /// languages that write "3:05 h".
    static std::vector<std::string> HoursAndMinutes(std::chrono::minutes left);
};
