#pragma once

#include <chrono>
#include <string>

struct RemainingTimeFormatter {
    /// For example "1d 5h", "3h 15m" or "0m", in the player's language.
    static std::string Format(std::chrono::milliseconds left);
};
