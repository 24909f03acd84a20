#pragma once

#include <string>
#include <string_view>

/// Separates the digits of large numbers by spaces: "Defeat 45 000 monsters". Numbers with four digits don't change,
/// nor do digits that belong to a name, a time or a fraction: "gems10000", "0.12345".
std::string GroupDigits(std::string_view text);
