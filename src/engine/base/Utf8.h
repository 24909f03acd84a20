#pragma once

#include <string_view>

constexpr char32_t brokenCharacter = 0xfffd;

/// Removes the first character from a UTF-8 text and returns it. Each invalid byte gives the replacement character.
inline char32_t TakeCharacter(std::string_view& text) {
    auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    unsigned char first = byte(0);
    std::size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
    char32_t character = length == 1 ? first : first & (0x7fu >> length);
    bool whole = length > 0 && length <= text.size();
    for (std::size_t i = 1; whole && i < length; ++i) {
        whole = byte(i) >> 6 == 2;
        character = character << 6 | (byte(i) & 0x3fu);
    }
    constexpr char32_t leastOfLength[] = {0, 0, 0x80, 0x800, 0x10000};
    whole = whole && character >= leastOfLength[length] && character <= 0x10ffff && character >> 11 != 0xd800 >> 11;
    text.remove_prefix(whole ? length : 1);
    return whole ? character : brokenCharacter;
}
