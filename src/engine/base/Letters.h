#pragma once

#include <string>
#include <string_view>

// For names and codes: only the letters a to z are changed.

std::string LowerCase(std::string_view);
std::string UpperCase(std::string_view);
bool EqualsIgnoringCase(std::string_view, std::string_view);

/// The text without spaces, tabs and line ends at its beginning and its end.
std::string_view Trimmed(std::string_view);
inline bool IsBlank(std::string_view text) {
    return Trimmed(text).empty();
}
