#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <string>

/// Hours, minutes and seconds as "07:05:09". Whole days are left out, since callers write them in front.
inline std::string ClockText(std::int64_t seconds) {
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
}
