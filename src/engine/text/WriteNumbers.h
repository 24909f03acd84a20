#pragma once

#include <string>
#include <string_view>

/// Writes the numbers in a text as the player reads them. Large ones get spaces: "Defeat 45 000 monsters". Fractions
/// get the decimal sign of his language: "0,6". Numbers with four digits don't change, nor do digits that belong to a
/// name, a time or a version: "gems10000", "1.20.3".
std::string WriteNumbers(std::string_view text);
