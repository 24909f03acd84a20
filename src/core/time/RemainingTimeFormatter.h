#pragma once

#include <chrono>
#include <string>

struct RemainingTimeFormatter {
    /// "1d 5h", "3h 15m", "0m", as the player's language writes it.
    static std::string Format(std::chrono::milliseconds left);
};
