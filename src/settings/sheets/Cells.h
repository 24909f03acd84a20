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
/// Digits and a sign, nothing else. Nothing for another text.
std::optional<int> ParseWholeNumber(std::string_view text);
int ParseInteger(std::string_view label, std::string_view cell);
/// "3" or "2-5". A bound can't be negative.
RangeProperty ParseRange(std::string_view key, std::string_view cell);

std::vector<std::string> Split(std::string_view cell, char separator);
/// Without the blank ones.
std::vector<std::string> SplitFilled(std::string_view cell, char separator);
/// The part of that number, from 0; throws when there are fewer.
const std::string& PartOf(const std::vector<std::string>& parts, std::size_t index, std::string_view label);

std::int64_t ParseEnumerator(std::string_view label, std::string_view cell, std::span<const Enumerator>);
/// The exact name of a value, or its number.
template <class E>
E ParseEnum(std::string_view label, std::string_view cell) {
    return E(ParseEnumerator(label, cell, EnumeratorsOf(E())));
}
