#pragma once

#include <string>
#include <string_view>

// These functions know upper and lower case only for the letters a to z, which is enough for names and codes.

std::string LowerCase(std::string_view);
std::string UpperCase(std::string_view);
bool EqualsIgnoringCase(std::string_view, std::string_view);

/// The text without spaces, tabs and line ends at its beginning and its end.
std::string_view Trimmed(std::string_view);
inline bool IsBlank(std::string_view text) {
    return Trimmed(text).empty();
}
