#pragma once

#include <chrono>
#include <string>

struct RemainingTimeFormatter {
    /// "1d 5h", "3h 15m", "0m".
    static std::string Format(std::chrono::milliseconds left);
};
