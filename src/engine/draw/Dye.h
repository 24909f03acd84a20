#pragma once

#include "engine/draw/Colour.h"

/// Replaces a colour, and all others of the same hue, by another one. Light and dark shades of it stay so.
struct Dye {
    Colour from, to;

    /// How near a colour's hue is to the one that it replaces: 1 is the same.
    float Suits(Colour) const;
    Colour On(Colour) const;

    FIELDS(Dye, from, to)
};
