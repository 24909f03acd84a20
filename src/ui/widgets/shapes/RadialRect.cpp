/*
 * Colours the layers of a card and fits their corners to its size. Build hands two of the colours
 * to the gradient, which has images of its own, and does so on every call. The corners are touched
 * only if `radius` differs from `lastRadius`.
 */
#include "ui/widgets/shapes/RadialRect.h"

#include "engine/base/Approximately.h"
#include "engine/ui/Rectangle.h"

void RasterRadialGradient::ApplyColorToImage(Colour colour, Image& image) {
    if (Approximately(image.colour, colour)) return;
    image.Owner().SetActive(colour.a > 0);
    if (colour.a > 0) image.colour = colour;
}

void RasterRadialGradient::Build() {
    ApplyColorToImage(backgroundColor, *background);
    ApplyColorToImage(foregroundColor, *foreground);
}

void RadialRect::Build() {
    ApplyColorToImage(innerBorderColor, *innerBorder);
    ApplyColorToImage(outerBorderColor, *outerBorder);
    gradient->backgroundColor = backgroundColor;
    gradient->foregroundColor = foregroundColor;
    gradient->Build();
    if (lastRadius == radius) return;
    ApplySpriteConfig();
    // Only XL has the wide border, so M to L keeps the offsets, while L to XL sets them to -7.5
    // and 7.5.
    if (radius == RectRadius::XL || lastRadius == RectRadius::XL) {
        glm::vec2 offset(radius == RectRadius::XL ? bigBorderWidth : regularBorderWidth);
        Rectangle::On(outerBorder->Owner()).SetOffsets(offset, -offset);
    }
    // Comes last, since the checks above need the previous size.
    lastRadius = radius;
}

void RadialRect::BuildWith(RectRadius next) {
    radius = next;
    Build();
}

void RadialRect::ApplySpriteConfig() {
    auto index = std::size_t(radius);
    // The place in the list decides, not the entry's own `radius`. A size beyond its end gets the
    // default config, which leaves the corners as they are.
    auto config = index < spritesByRadius.size() ? spritesByRadius[index] : SpriteRadiusConfig();
    if (config == SpriteRadiusConfig()) return;
    outerBorder->radius = config.outer;
    innerBorder->radius = config.inner;
    mask->radius = config.bg;
}
