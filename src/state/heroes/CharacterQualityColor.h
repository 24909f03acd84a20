#pragma once

#include "engine/draw/Colour.h"
#include "settings/schema/Character.h"

/// The colours of a hero's card, by the hero's quality. For legendary heroes, all of them are black.
class CharacterQualityColor {
public:
    static Colour GetBackgroundColor(CharacterQuality);
    static Colour GetForegroundColor(CharacterQuality);
    static Colour GetColor(CharacterQuality);  ///< the colour for texts
    static Colour GetDepthColor(CharacterQuality);
};
