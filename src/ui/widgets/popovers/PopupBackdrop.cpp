#include "ui/widgets/popovers/PopupBackdrop.h"

#include <algorithm>
#include <cmath>

/// The hue of a colour, from 0 to 1. For grey it is 0, as for red.
static float HueOf(Colour c) {
    float most = std::max({c.r, c.g, c.b}), span = most - std::min({c.r, c.g, c.b});
    if (span <= 0) return 0;
    float sixths = most == c.r ? (c.g - c.b) / span : most == c.g ? 2 + (c.b - c.r) / span : 4 + (c.r - c.g) / span;
    return std::fmod(sixths / 6 + 1, 1.f);
}

/// Computes the dark shade for a main colour: its hue is slightly shifted, and it is saturated and dark.
static Colour DeepOf(Colour main) {
    float sixths = std::fmod(HueOf(main) + 0.95f, 1.f) * 6;
    auto part = [sixths](float shift) {
        return 0.4f * std::clamp(std::abs(std::fmod(sixths + shift, 6.f) - 3) - 1, 0.f, 1.f);
    };
    return {part(0), part(4), part(2), 1};
}

void PopupBackdrop::OnStart() {
    SetGlowColor(glowColor);
    SetMainColor(mainColor);
    SetShowGradient(showGradient);
}

void PopupBackdrop::SetMainColor(Colour main) {
    baseColor->colour = mainColor = main;
    Colour deep = deepColor == black ? DeepOf(main) : deepColor;
    vignetteL->colour = vignetteR->colour = Mix(main, deep, 0.4f);
    vignetteLD->colour = vignetteRD->colour = vignetteB->colour = deep;
    vignetteT->colour = Mix(main, lightColor, 0.3f);
}
