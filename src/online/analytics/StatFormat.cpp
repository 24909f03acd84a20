/*
 * Builds short texts for reports: pairs become items, and items a comma-separated list, which
 * Truncate() cuts.
 */
#include "online/analytics/StatFormat.h"

#include <fmt/format.h>

std::string Truncate(std::string text, int length) {
    for (std::size_t i = 0; i < text.size(); ++i) {
        // In UTF-8, the further bytes of a character look like 10xxxxxx and aren't counted. "añb"
        // with length 2 is cut before the b, at byte 3.
        bool beginsCharacter = (text[i] & 0xc0) != 0x80;
        if (beginsCharacter && length-- == 0) text.resize(i);
    }
    return text;
}

std::string FormatArray(const std::vector<std::string>& items) {
    return Truncate(fmt::format("{}", fmt::join(items, ",")), 36);
}

std::string FormatDictionary(const OrderedMap<std::string, std::string>& pairs) {
    std::vector<std::string> items;
    for (auto& [key, value] : pairs)
        if (!key.empty() && !value.empty()) items.push_back(key + ":" + value);
    return FormatArray(items);
}

std::string FormatDictionary(const OrderedMap<std::string, int>& pairs) {
    OrderedMap<std::string, std::string> texts;
    for (auto& [key, value] : pairs) texts[key] = std::to_string(value);
    return FormatDictionary(texts);
}
