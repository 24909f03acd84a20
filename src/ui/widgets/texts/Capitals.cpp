/*
 * Converts a text to upper case character by character and copies tags unchanged. CapitalOf uses
 * the fixed distances between small and capital letters in Unicode, and Capitals writes the result
 * as UTF-8.
 */
#include "ui/widgets/texts/Capitals.h"

#include "engine/base/Utf8.h"

static char32_t CapitalOf(char32_t letter) {
    auto within = [letter](char32_t first, char32_t last) { return letter >= first && letter <= last; };
    if (within('a', 'z') || (within(0xe0, 0xfe) && letter != 0xf7) || within(0x430, 0x44f)) return letter - 0x20;
    if (within(0x450, 0x45f)) return letter - 0x50;
    // Capitals are even here and their small letters follow them: 0x101 becomes 0x100.
    if (within(0x100, 0x12f) || within(0x14a, 0x177)) return letter & ~1u;
    // Capitals are odd here: 0x13a becomes 0x139, and 0x139 stays as it is.
    if (within(0x139, 0x148) || within(0x179, 0x17e)) return (letter - 1) | 1;
    return letter;
}

std::string Capitals(std::string_view text) {
    std::string capitals;
    while (!text.empty()) {
        // A '<' that is never closed counts as an ordinary character.
        if (auto end = text.starts_with('<') ? text.find('>') : text.npos; end != text.npos) {
            capitals += text.substr(0, end + 1);
            text.remove_prefix(end + 1);
            continue;
        }
        auto before = text;
        // Changed capitals lie below 0x800, so two bytes are enough for those outside ASCII.
        char32_t letter = TakeCharacter(text), capital = CapitalOf(letter);
        if (letter == U'ß')
            capitals += "SS";
        else if (capital == letter)
            capitals += before.substr(0, before.size() - text.size());
        else if (capital < 0x80)
            capitals += char(capital);
        else
            capitals += {char(0xc0 | capital >> 6), char(0x80 | (capital & 0x3f))};
    }
    return capitals;
}
