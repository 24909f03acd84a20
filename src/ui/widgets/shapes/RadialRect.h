#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/world/Object.h"

enum class RectRadius { XS, S, M, L, XL };
NAMES(RectRadius, XS, S, M, L, XL)

/// The shapes of one corner size, each given by the radius of its corners.
struct SpriteRadiusConfig {
    RectRadius radius = RectRadius::XS;
    float bg = 0, inner = 0, outer = 0;
    bool operator==(const SpriteRadiusConfig&) const = default;
    FIELDS(SpriteRadiusConfig, radius, bg, inner, outer)
};

/// A ground, and a light in its middle.
class RasterRadialGradient : public Component {
public:
    Ref<Image> background, foreground;
    Colour backgroundColor, foregroundColor;

    void Build();
    /// A clear colour switches the image off and leaves it its own; the colour that it has changes nothing at all.
    static void ApplyColorToImage(Colour, Image&);

    FIELDS(RasterRadialGradient, background, foreground, backgroundColor, foregroundColor)
};

/// The ground of a card, in one of five corner sizes. What is changed shows at the next Build.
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
    /// From the shape to its outer border: negative, so that it lies outside.
    static constexpr float bigBorderWidth = -7.5f, regularBorderWidth = -4.5f;

    Colour innerBorderColor;
    Ref<Image> innerBorder, outerBorder, mask;
    Ref<RasterRadialGradient> gradient;
    RectRadius lastRadius = RectRadius::M;  // that its images have
    std::vector<SpriteRadiusConfig> spritesByRadius;

public:
    FIELDS(RadialRect, outerBorderColor, innerBorderColor, innerBorder, outerBorder, mask, gradient, lastRadius,
           spritesByRadius, radius, backgroundColor, foregroundColor)
    CALLS(Build, BuildWith)
};
