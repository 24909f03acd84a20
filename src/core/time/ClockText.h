#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <string>

/// "07:05:09". Whole days are left out: the caller writes them in front.
inline std::string ClockText(std::int64_t seconds) {
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
}
