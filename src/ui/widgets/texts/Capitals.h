#pragma once

#include <string>
#include <string_view>

/// Converts to upper case, for headings: Latin letters, also with accents, and Cyrillic ones. Tags like <color=sun>
/// stay unchanged.
std::string Capitals(std::string_view text);
