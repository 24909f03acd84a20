#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Letters.h"
#include "engine/data/Type.h"
#include "settings/schema/RangeProperty.h"

// Readers for what designers write into the cells of their sheets. A cell that can't be read throws an Error with its
// text and its label.

float ParseFloat(std::string_view label, std::string_view cell);
/// Accepts only digits and a sign; returns nothing for any other text.
std::optional<int> ParseWholeNumber(std::string_view text);
int ParseInteger(std::string_view label, std::string_view cell);
/// Reads "3" or "2-5". Negative numbers aren't possible.
RangeProperty ParseRange(std::string_view key, std::string_view cell);

std::vector<std::string> Split(std::string_view cell, char separator);
/// Splits a cell, and leaves out blank parts.
std::vector<std::string> SplitFilled(std::string_view cell, char separator);
/// The part with this index, from 0. Throws if there are fewer parts.
const std::string& PartOf(const std::vector<std::string>& parts, std::size_t index, std::string_view label);

std::int64_t ParseEnumerator(std::string_view label, std::string_view cell, std::span<const Enumerator>);
/// Accepts the exact name of a value, or its number.
template <class E>
E ParseEnum(std::string_view label, std::string_view cell) {
    return E(ParseEnumerator(label, cell, EnumeratorsOf(E())));
}
