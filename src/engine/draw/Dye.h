#pragma once

#include "engine/draw/Colour.h"

/// Replaces a colour and its lighter and darker shades by another colour and the same shades of it.
struct Dye {
    Colour from, to;

    /// How similar the hue of a colour is to the one that is replaced; 1 if they are the same.
    float Suits(Colour) const;
    Colour On(Colour) const;

    FIELDS(Dye, from, to)
};
