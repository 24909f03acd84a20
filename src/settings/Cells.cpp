#include "settings/Cells.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "engine/base/Error.h"
#include "engine/base/Number.h"

constexpr const char* spaces = " \t\r\n\v\f";

std::optional<int> ParseWholeNumber(std::string_view cell) {
    cell.remove_prefix(std::min(cell.find_first_not_of(spaces), cell.size()));
    cell = cell.substr(0, cell.find_last_not_of(spaces) + 1);
    if (cell.starts_with('+') && !cell.starts_with("+-")) cell.remove_prefix(1);
    int number = 0;
    auto [end, problem] = std::from_chars(cell.data(), cell.data() + cell.size(), number);
    if (problem != std::errc() || end != cell.data() + cell.size()) return {};
    return number;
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
    if (parts.size() == 1) {
        float amount = ParseFloat(key, cell);
        return {amount, amount};
    }
    return {ParseFloat(fmt::format("{}-min", key), parts[0]), ParseFloat(fmt::format("{}-max", key), parts[1])};
}

bool IsBlank(std::string_view cell) {
    return cell.find_first_not_of(spaces) == cell.npos;
}

std::vector<std::string> Split(std::string_view cell, char separator) {
    std::vector<std::string> parts;
    while (true) {
        auto end = cell.find(separator);
        parts.emplace_back(cell.substr(0, end));
        if (end == cell.npos) return parts;
        cell.remove_prefix(end + 1);
    }
}

std::vector<std::string> SplitFilled(std::string_view cell, char separator) {
    auto parts = Split(cell, separator);
    std::erase_if(parts, [](auto& part) { return IsBlank(part); });
    return parts;
}

const std::string& PartOf(const std::vector<std::string>& parts, std::size_t index, std::string_view label) {
    if (index < parts.size()) return parts[index];
    throw Error(fmt::format("Part {} is missing in {}", index + 1, label));
}

std::string LowerCase(std::string_view text) {
    std::string lower(text);
    std::transform(lower.begin(), lower.end(), lower.begin(), [](unsigned char c) { return std::tolower(c); });
    return lower;
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
    return LowerCase(a) == LowerCase(b);
}

std::int64_t ParseEnumerator(std::string_view label, std::string_view cell, std::span<const Enumerator> enumerators) {
    auto number = ParseWholeNumber(cell);
    for (auto& enumerator : enumerators)
        if (enumerator.name == cell || enumerator.number == number) return enumerator.number;
    throw Error(fmt::format("Invalid enum value \"{}\" in {}", cell, label));
}
