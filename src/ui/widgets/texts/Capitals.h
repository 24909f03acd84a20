#pragma once

#include <string>
#include <string_view>

/// In upper case, for headings: Latin letters with their accents, and Cyrillic ones. Marks like <color=sun> stay.
std::string Capitals(std::string_view text);
