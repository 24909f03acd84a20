#pragma once

#include <cstdint>
#include <string>

/// Formats milliseconds since 1970 as "2027-01-15T08:00:00Z".
std::string WriteIsoTime(std::int64_t milliseconds);
/// Returns milliseconds since 1970. The text may have fractions of a second, and an offset from UTC or nothing instead
/// of the "Z". Throws for any other text.
std::int64_t ReadIsoTime(const std::string& text);
