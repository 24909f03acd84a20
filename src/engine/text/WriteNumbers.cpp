/*
 * Copies a text, puts spaces into its large whole numbers and swaps the points of fractions for
 * the player's decimal sign. Runs of digits are copied in one go, while other characters pass
 * through IsDecimalPoint() one by one. With a comma as the sign, "12345.5" becomes "12 345,5".
 */
#include "engine/text/WriteNumbers.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/text/Terms.h"

static bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}
static bool IsLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_';
}

/// Whether the sign at `i` is the point of a fraction, and not one of several in a version or a date.
static bool IsDecimalPoint(std::string_view text, std::size_t i) {
    auto isDigitAt = [text](std::size_t at) { return at < text.size() && IsDigit(text[at]); };
    if (text[i] != '.' || i == 0 || !isDigitAt(i - 1) || !isDigitAt(i + 1)) return false;
    std::size_t begin = i, end = i + 1;
    while (begin > 0 && IsDigit(text[begin - 1])) --begin;
    while (isDigitAt(end)) ++end;
    // A point that ends a sentence does no harm: in "1.5." no digit follows it, so the first point
    // still counts as decimal.
    bool isLast = end == text.size() || text[end] != '.' || !isDigitAt(end + 1);
    // In "1.20.3" the first point fails because another part follows the 20, the second because a
    // point stands before the 20.
    return isLast && (begin == 0 || text[begin - 1] != '.');
}

std::string WriteNumbers(std::string_view text) {
    std::string written;
    for (std::size_t i = 0; i < text.size();) {
        std::size_t digits = std::size_t(std::find_if_not(text.begin() + i, text.end(), IsDigit) - text.begin()) - i;
        char before = i > 0 ? text[i - 1] : ' ', after = i + digits < text.size() ? text[i + digits] : ' ';
        // Digits behind a point get no gaps, so the fraction in "0.12345" stays in one piece.
        bool hasGaps =
            digits > 4 && text[i] != '0' && !IsLetter(before) && before != '.' && before != ':' && !IsLetter(after);
        if (digits == 0) {
            written += IsDecimalPoint(text, i) ? Engine::Terms().DecimalSign() : text.substr(i, 1);
            ++i;
        }
        for (; digits > 0; --digits) {
            written += text[i++];
            // In "1234567" the count is 7 at the 1 and 4 at the 4, which gives "1 234 567".
            if (hasGaps && digits > 1 && digits % 3 == 1) written += ' ';
        }
    }
    return written;
}
