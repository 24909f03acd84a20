#pragma once

#include <string_view>

#include "engine/data/Type.h"

/// A colour, its parts from 0 to 1. Content writes "#rrggbb", "#rrggbbaa" or a name of the theme.
struct Colour {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Colour&) const = default;
};

inline Colour Mix(Colour from, Colour to, float part) {
    return {from.r + (to.r - from.r) * part, from.g + (to.g - from.g) * part, from.b + (to.b - from.b) * part,
            from.a + (to.a - from.a) * part};
}
/// Lets tweens change colours.
inline Colour Between(const Colour& from, const Colour& to, float part) {
    return Mix(from, to, part);
}
/// The same colour, its opacity multiplied.
inline Colour Fade(Colour colour, float opacity) {
    return {colour.r, colour.g, colour.b, colour.a * opacity};
}
/// Throws an Error when the text is no colour.
Colour ReadColour(std::string_view text);

template <>
struct Describe<Colour> {
    static Type Make();
};
