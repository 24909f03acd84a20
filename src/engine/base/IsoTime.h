#pragma once

#include <cstdint>
#include <string>

/// "2027-01-15T08:00:00Z", from milliseconds since 1970.
std::string WriteIsoTime(std::int64_t milliseconds);
/// Also reads fractions of a second, and an offset or nothing in place of the "Z". Throws for any other text.
std::int64_t ReadIsoTime(const std::string& text);
