/*
 * Holds the interface's colours and receipt icons as plain data, with getters that choose among
 * them by quality or gear type. Each colour getter reads one role, such as text or depth, across
 * the four qualities, and falls back to a shared default for values outside them.
 */
#pragma once

#include <memory>

#include "engine/draw/Colour.h"
#include "engine/draw/Icon.h"

// Scoped enums have a known size even without their enumerators, so the getters can take them by
// value and this header needn't include their definitions.
enum class CharacterQuality;
enum class GearQuality;
enum class GearType;

/// The colours of the four qualities, and the icons of receipts. An unknown quality is transparent.
struct Palette {
    // White with zero alpha, so drawing with it shows nothing.
    static constexpr Colour defaultColor{255, 255, 255, 0};
    static const GearQuality defaultGearQuality;

    Colour GetColorByRarity(GearQuality) const;
    Colour GetColorByRarity(CharacterQuality) const;
    Colour GetTextColorByRarity(GearQuality) const;
    Colour GetGradientBaseColorByRarity(GearQuality) const;
    Colour GetGradientForegroundColorByRarity(GearQuality) const;
    Colour GetDepthColorByRarity(GearQuality) const;
    // Gives the colour of the default quality, which is normally visible, unlike `defaultColor`.
    Colour GetDefaultColorByRarity() const { return GetColorByRarity(defaultGearQuality); }
    /// Throws for an unknown type of gear.
    std::shared_ptr<Icon> GetIconByGearType(GearType gt) const;

    // Each row is one quality, and each column one role that a getter reads.
    Colour normalColorDeep, normalColor, normalTextColor, normalColorAccent, normalColorDepth;
    Colour greatColorDeep, greatColor, greatTextColor, greatColorAccent, greatColorDepth;
    Colour rareColorDeep, rareColor, rareTextColor, rareColorAccent, rareColorDepth;
    Colour epicColorDeep, epicColor, epicTextColor, epicColorAccent, epicColorDepth;
    // No getter chooses these by quality; they are read directly.
    Colour receiptColorDeep, receiptColorAccent, warningColor;
    std::shared_ptr<Icon> receiptSpriteHat, receiptSpriteMedallion, receiptSpritePants, receiptSpriteRing,
        receiptSpriteSocks;

    FIELDS(Palette, normalColorDeep, normalColor, normalTextColor, normalColorAccent, normalColorDepth, greatColorDeep,
           greatColor, greatTextColor, greatColorAccent, greatColorDepth, rareColorDeep, rareColor, rareTextColor,
           rareColorAccent, rareColorDepth, epicColorDeep, epicColor, epicTextColor, epicColorAccent, epicColorDepth,
           receiptColorDeep, receiptColorAccent, warningColor, receiptSpriteHat, receiptSpriteMedallion,
           receiptSpritePants, receiptSpriteRing, receiptSpriteSocks)
};
