#pragma once

#include "engine/draw/ColourGradient.h"
#include "engine/draw/Icon.h"
#include "engine/text/Term.h"
#include "settings/schema/WorldType.h"

/// How a world looks in the menu. Its gradients run from the top down, and from the planet outwards.
class WorldItemView : public Asset {
public:
    Term nameKey;
    WorldType type = WorldType::Forest;
    std::shared_ptr<Icon> worldImage;
    ColourGradient lineGradientBackground, circularGradientBackground, hardModeGradient;
    Colour hardModeColor;  ///< the light on its planet in hard mode

    FIELDS(WorldItemView, nameKey, type, worldImage, lineGradientBackground, circularGradientBackground,
           hardModeGradient, hardModeColor)
};
