#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/world/Object.h"

enum class RectRadius { XS, S, M, L, XL };
NAMES(RectRadius, XS, S, M, L, XL)

/// The corner radii of a card's parts for one corner size: background, inner and outer border.
struct SpriteRadiusConfig {
    RectRadius radius = RectRadius::XS;
    float bg = 0, inner = 0, outer = 0;
    bool operator==(const SpriteRadiusConfig&) const = default;
    FIELDS(SpriteRadiusConfig, radius, bg, inner, outer)
};

/// A background in one colour that turns into another colour towards the middle.
class RasterRadialGradient : public Component {
public:
    Ref<Image> background, foreground;
    Colour backgroundColor, foregroundColor;

    void Build();
    /// Sets the image's colour. A transparent colour hides the image instead. If the colour is the same, nothing
    /// changes, not even whether the image is visible.
    static void ApplyColorToImage(Colour, Image&);

    FIELDS(RasterRadialGradient, background, foreground, backgroundColor, foregroundColor)
};

/// The background of a card, in one of five corner sizes. Changes show after the next Build.
class RadialRect : public Component {
public:
    RectRadius radius = RectRadius::M;
    Colour outerBorderColor, backgroundColor, foregroundColor;
    Colour InnerBorderColor() const { return innerBorderColor; }
    void SetInnerBorderColor(Colour value) { innerBorderColor = value; }

    void Build();
    void BuildWith(RectRadius);
    void ApplySpriteConfig();
    static void ApplyColorToImage(Colour colour, Image& image) {
        RasterRadialGradient::ApplyColorToImage(colour, image);
    }

    void OnStart() override { lastRadius = radius; }

private:
    /// The distance of the outer border from the shape's edge: negative, since it lies outside.
    static constexpr float bigBorderWidth = -7.5f, regularBorderWidth = -4.5f;

    Colour innerBorderColor;
    Ref<Image> innerBorder, outerBorder, mask;
    Ref<RasterRadialGradient> gradient;
    RectRadius lastRadius = RectRadius::M;  // the radius that the images have now
    std::vector<SpriteRadiusConfig> spritesByRadius;

public:
    FIELDS(RadialRect, outerBorderColor, innerBorderColor, innerBorder, outerBorder, mask, gradient, lastRadius,
           spritesByRadius, radius, backgroundColor, foregroundColor)
    CALLS(Build, BuildWith)
};
