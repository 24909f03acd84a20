#pragma once

#include "engine/ui/Visual.h"
#include "engine/world/Object.h"

/// The background of a large popup, in shades of one colour: lighter at the top, darker at the sides and the bottom.
class PopupBackdrop : public Component {
public:
    Colour GlowColor() const { return glowColor; }
    void SetGlowColor(Colour colour) { glow->colour = glowColor = colour; }
    Colour MainColor() const { return mainColor; }
    void SetMainColor(Colour);
    /// The darker shade. It takes effect at the next SetMainColor(). If it is black, the shade is computed from the
    /// main colour.
    Colour DeepColor() const { return deepColor; }
    void SetDeepColor(Colour colour) { deepColor = colour; }
    bool ShowGradient() const { return showGradient; }
    void SetShowGradient(bool show) { mask->SetActive(showGradient = show); }

    void OnStart() override;

private:
    static constexpr Colour black{0, 0, 0, 1};

    Ref<Graphic> glow, baseColor, vignetteL, vignetteLD, vignetteR, vignetteRD, vignetteB, vignetteT;
    Ref<Object> mask;
    Colour glowColor, mainColor, deepColor = black, lightColor;
    bool showGradient = false;

public:
    FIELDS(PopupBackdrop, glow, baseColor, vignetteL, vignetteLD, vignetteR, vignetteRD, vignetteB, vignetteT, mask,
           glowColor, mainColor, deepColor, lightColor, showGradient)
};
