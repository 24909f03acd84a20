#pragma once

#include <string>
#include <vector>

#include "engine/data/OrderedMap.h"

/// Lists as the reports need them: "a,b", cut off after 36 characters.
std::string FormatArray(const std::vector<std::string>& items);
/// Formats pairs as "a:1,b:2", without those that lack a key or a value.
std::string FormatDictionary(const OrderedMap<std::string, std::string>&);
std::string FormatDictionary(const OrderedMap<std::string, int>&);
/// The first `length` characters.
std::string Truncate(std::string text, int length);
