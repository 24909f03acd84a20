#pragma once

#include <string_view>

#include "engine/data/Type.h"

/// A colour with red, green, blue and opacity from 0 to 1. Content writes "#rrggbb", "#rrggbbaa" or the name of a
/// colour in the theme.
struct Colour {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Colour&) const = default;
};

inline Colour Mix(Colour from, Colour to, float part) {
    return {from.r + (to.r - from.r) * part, from.g + (to.g - from.g) * part, from.b + (to.b - from.b) * part,
            from.a + (to.a - from.a) * part};
}
/// Interpolates colours, so that tweens can change them.
inline Colour Between(const Colour& from, const Colour& to, float part) {
    return Mix(from, to, part);
}
/// Returns the colour with its opacity multiplied by `opacity`.
inline Colour Fade(Colour colour, float opacity) {
    return {colour.r, colour.g, colour.b, colour.a * opacity};
}
/// Throws an Error if the text isn't a colour.
Colour ReadColour(std::string_view text);

template <>
struct Describe<Colour> {
    static Type Make();
};
