/*
 * Turns the text of sheet cells into numbers, ranges, lists and enumerators. The number readers
 * that take a label build on optional parsing and add the error, while the splitting functions
 * supply the parts that the sheet parsers then convert.
 */
#include "settings/sheets/Cells.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "engine/base/NumberIn.h"

std::optional<int> ParseWholeNumber(std::string_view cell) {
    cell = Trimmed(cell);
    // A leading plus is removed before parsing. "+-5" keeps it, as it would otherwise turn into
    // the valid "-5".
    if (cell.starts_with('+') && !cell.starts_with("+-")) cell.remove_prefix(1);
    return NumberIn<int>(cell);
}

float ParseFloat(std::string_view label, std::string_view cell) {
    if (auto number = ParseNumber(cell)) return *number;
    throw Error(fmt::format("Invalid float value \"{}\" in {}", cell, label));
}

int ParseInteger(std::string_view label, std::string_view cell) {
    if (auto number = ParseWholeNumber(cell)) return *number;
    throw Error(fmt::format("Invalid integer value \"{}\" in {}", cell, label));
}

RangeProperty ParseRange(std::string_view key, std::string_view cell) {
    auto parts = Split(cell, '-');
    // Without a dash, both bounds are the same: "3" becomes 3 to 3.
    if (parts.size() == 1) {
        float amount = ParseFloat(key, cell);
        return {amount, amount};
    }
    return {ParseFloat(fmt::format("{}-min", key), parts[0]), ParseFloat(fmt::format("{}-max", key), parts[1])};
}

// The result has at least one part, even for an empty cell, so callers may use `parts[0]`
// unchecked. Empty parts are kept: "a;;b" gives three.
std::vector<std::string> Split(std::string_view cell, char separator) {
    std::vector<std::string> parts;
    while (true) {
        auto end = cell.find(separator);
        parts.emplace_back(cell.substr(0, end));
        if (end == cell.npos) return parts;
        cell.remove_prefix(end + 1);
    }
}

// Unlike `Split`, this can return an empty list.
std::vector<std::string> SplitFilled(std::string_view cell, char separator) {
    auto parts = Split(cell, separator);
    std::erase_if(parts, [](auto& part) { return IsBlank(part); });
    return parts;
}

// The result refers into `parts`, so the vector must outlive it. The message counts from 1.
const std::string& PartOf(const std::vector<std::string>& parts, std::size_t index, std::string_view label) {
    if (index < parts.size()) return parts[index];
    throw Error(fmt::format("Part {} is missing in {}", index + 1, label));
}

std::int64_t ParseEnumerator(std::string_view label, std::string_view cell, std::span<const Enumerator> enumerators) {
    auto number = ParseWholeNumber(cell);
    // The name must match exactly, including case and spaces. If the cell isn't a number, `number`
    // is empty and equals no enumerator.
    for (auto& enumerator : enumerators)
        if (enumerator.name == cell || enumerator.number == number) return enumerator.number;
    throw Error(fmt::format("Invalid enum value \"{}\" in {}", cell, label));
}
