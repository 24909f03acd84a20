#pragma once

#include "engine/draw/Colour.h"

/// Puts one colour in the place of another, and of all that has its hue; light and shade stay.
struct Dye {
    Colour from, to;

    /// How near a colour's hue is to the one that it replaces: 1 is the same.
    float Suits(Colour) const;
    Colour On(Colour) const;

    FIELDS(Dye, from, to)
};
