#include "state/heroes/CharacterQualityColor.h"

#include "engine/Engine.h"
#include "engine/draw/Theme.h"

/// The theme names them after the qualities that gear has too.
static Colour FromTheme(CharacterQuality quality, const char* use) {
    static constexpr const char* names[] = {"common", "great", "rare", "epic"};
    if (quality > CharacterQuality::Epic) return {0, 0, 0};
    return Engine::Theme()[std::string(names[int(quality)]) + use];
}

Colour CharacterQualityColor::GetBackgroundColor(CharacterQuality quality) {
    return quality == CharacterQuality::Normal ? ReadColour("#88CAFF") : FromTheme(quality, "Deep");
}
Colour CharacterQualityColor::GetForegroundColor(CharacterQuality quality) {
    return quality == CharacterQuality::Normal ? ReadColour("#D4F1FF") : FromTheme(quality, "Accent");
}
Colour CharacterQualityColor::GetColor(CharacterQuality quality) {
    return quality == CharacterQuality::Normal ? ReadColour("#BEF0FF") : FromTheme(quality, "Text");
}
Colour CharacterQualityColor::GetDepthColor(CharacterQuality quality) {
    return FromTheme(quality, "Depth");
}
