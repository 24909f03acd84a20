#include "state/heroes/CharacterQualityColor.h"

#include "core/Runtime.h"
#include "settings/catalogue/ConstantGameSettings.h"

/// Takes a colour from the palette, which has colours for the qualities of gear. Heroes have the same qualities and one
/// more, `Legendary`, which is black.
static Colour FromPalette(CharacterQuality quality, Colour (Palette::*use)(GearQuality) const) {
    if (quality > CharacterQuality::Epic) return {0, 0, 0};
    return (Runtime::ConstantGameSettings().palette.*use)(GearQuality(quality));
}

Colour CharacterQualityColor::GetBackgroundColor(CharacterQuality quality) {
    if (quality == CharacterQuality::Normal) return ReadColour("#88CAFF");
    return FromPalette(quality, &Palette::GetGradientBaseColorByRarity);
}
Colour CharacterQualityColor::GetForegroundColor(CharacterQuality quality) {
    if (quality == CharacterQuality::Normal) return ReadColour("#D4F1FF");
    return FromPalette(quality, &Palette::GetGradientForegroundColorByRarity);
}
Colour CharacterQualityColor::GetColor(CharacterQuality quality) {
    if (quality == CharacterQuality::Normal) return ReadColour("#BEF0FF");
    return FromPalette(quality, &Palette::GetTextColorByRarity);
}
Colour CharacterQualityColor::GetDepthColor(CharacterQuality quality) {
    return FromPalette(quality, &Palette::GetDepthColorByRarity);
}
