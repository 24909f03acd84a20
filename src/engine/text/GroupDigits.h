#pragma once

#include <string>
#include <string_view>

/// Large numbers as they are read best: "Defeat 45 000 monsters". Those of four digits stay whole, and so do digits
/// that belong to a name, a time or a fraction: "gems10000", "0.12345".
std::string GroupDigits(std::string_view text);
