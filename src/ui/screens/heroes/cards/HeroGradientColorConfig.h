#pragma once

#include <string_view>

#include "engine/draw/Colour.h"

/// Card colours for heroes that have their own, whatever their quality. Black for all other heroes. No screen uses it.
struct HeroGradientColorConfig {
    static Colour GetBackdropColor(std::string_view hero);
    static Colour GetBackgroundColor(std::string_view hero);
    static Colour GetForegroundColor(std::string_view hero);
    static Colour GetDepthColor(std::string_view hero);
};
