#pragma once

#include <string>
#include <vector>

#include "engine/data/OrderedMap.h"

/// Formats a list for a report, such as "a,b". The result is cut off after 36 characters.
std::string FormatArray(const std::vector<std::string>& items);
/// Formats pairs such as "a:1,b:2". Pairs with an empty key or value are left out. The result is cut off after 36
/// characters.
std::string FormatDictionary(const OrderedMap<std::string, std::string>&);
std::string FormatDictionary(const OrderedMap<std::string, int>&);
/// Returns the first `length` characters.
std::string Truncate(std::string text, int length);
