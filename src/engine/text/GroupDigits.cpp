/*
 * Copies a text and puts spaces into its large whole numbers, taking one run of digits at a time.
 */
#include "engine/text/GroupDigits.h"

#include <algorithm>

static bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}
static bool IsLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_';
}

std::string GroupDigits(std::string_view text) {
    std::string spaced;
    for (std::size_t i = 0; i < text.size();) {
        std::size_t digits = std::size_t(std::find_if_not(text.begin() + i, text.end(), IsDigit) - text.begin()) - i;
        char before = i > 0 ? text[i - 1] : ' ', after = i + digits < text.size() ? text[i + digits] : ' ';
        // The underscore counts as a letter, and a leading zero rules out gaps, so "id_12345" and
        // "00123" stay as they are.
        bool hasGaps =
            digits > 4 && text[i] != '0' && !IsLetter(before) && before != '.' && before != ':' && !IsLetter(after);
        if (digits == 0) spaced += text[i++];
        for (; digits > 0; --digits) {
            spaced += text[i++];
            // `digits` still counts the digit just written: in "45000" it is 4 at the 5, so the
            // space goes there and three digits follow.
            if (hasGaps && digits > 1 && digits % 3 == 1) spaced += ' ';
        }
    }
    return spaced;
}
