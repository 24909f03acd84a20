/*
 * Maps qualities and gear types to colours and icons by using the enum's number as an index into a
 * small array. The arrays are therefore tied to the order of the enumerators.
 */
#include "settings/catalogue/Palette.h"

#include <fmt/format.h>

#include <array>

#include "engine/base/Error.h"
#include "settings/schema/GearType.h"

// Defined here because the header only declares the enum, without its enumerators.
const GearQuality Palette::defaultGearQuality = GearQuality::Common;

static Colour OfQuality(GearQuality quality, const std::array<Colour, 4>& colours) {
    // A negative value becomes huge as size_t, so one comparison catches both ends: 2 gives the
    // third colour, 4 or -1 the default.
    return std::size_t(quality) < colours.size() ? colours[std::size_t(quality)] : Palette::defaultColor;
}

Colour Palette::GetColorByRarity(GearQuality quality) const {
    return OfQuality(quality, {normalColor, greatColor, rareColor, epicColor});
}
Colour Palette::GetColorByRarity(CharacterQuality quality) const {
    // Converts by number, so both enums must number equal qualities alike.
    return GetColorByRarity(GearQuality(quality));
}
Colour Palette::GetTextColorByRarity(GearQuality quality) const {
    return OfQuality(quality, {normalTextColor, greatTextColor, rareTextColor, epicTextColor});
}
Colour Palette::GetGradientBaseColorByRarity(GearQuality quality) const {
    return OfQuality(quality, {normalColorDeep, greatColorDeep, rareColorDeep, epicColorDeep});
}
Colour Palette::GetGradientForegroundColorByRarity(GearQuality quality) const {
    return OfQuality(quality, {normalColorAccent, greatColorAccent, rareColorAccent, epicColorAccent});
}
Colour Palette::GetDepthColorByRarity(GearQuality quality) const {
    return OfQuality(quality, {normalColorDepth, greatColorDepth, rareColorDepth, epicColorDepth});
}

std::shared_ptr<Icon> Palette::GetIconByGearType(GearType gt) const {
    // This order differs from that of the fields in the header; index 2 is the ring and 3 the
    // pants.
    const std::array icons{receiptSpriteHat, receiptSpriteMedallion, receiptSpriteRing, receiptSpritePants,
                           receiptSpriteSocks};
    if (std::size_t(gt) >= icons.size()) throw Error(fmt::format("gt is out of range: {}", int(gt)));
    return icons[std::size_t(gt)];
}
