#pragma once

#include "engine/draw/ColourGradient.h"
#include "engine/draw/Icon.h"
#include "engine/text/Term.h"
#include "settings/schema/WorldType.h"

/// How a world looks in the menu. `lineGradientBackground` runs from top to bottom, `circularGradientBackground` from
/// the planet outwards.
class WorldItemView : public Asset {
public:
    Term nameKey;
    WorldType type = WorldType::Forest;
    std::shared_ptr<Icon> worldImage;
    ColourGradient lineGradientBackground, circularGradientBackground, hardModeGradient;
    Colour hardModeColor;  ///< the colour that tints the planet in hard mode

    FIELDS(WorldItemView, nameKey, type, worldImage, lineGradientBackground, circularGradientBackground,
           hardModeGradient, hardModeColor)
};
