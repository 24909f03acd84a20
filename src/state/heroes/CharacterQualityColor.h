#pragma once

#include "engine/draw/Colour.h"
#include "settings/schema/Character.h"

/// The colours of a hero's card, from his quality. The best ones stand on black.
class CharacterQualityColor {
public:
    static Colour GetBackgroundColor(CharacterQuality);
    static Colour GetForegroundColor(CharacterQuality);
    static Colour GetColor(CharacterQuality);  ///< of texts
    static Colour GetDepthColor(CharacterQuality);
};
