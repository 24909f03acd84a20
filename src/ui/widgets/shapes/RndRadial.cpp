/*
 * Copies the fields of gradient panels to their materials. Each ApplyProps calls its base first,
 * then passes its own fields through their setters, which write to the material even if the value
 * is unchanged.
 */
#include "ui/widgets/shapes/RndRadial.h"

void RndRadial::ApplyProps() {
    RoundedRectngle::ApplyProps();
    matInstance.radial = true;
    SetStartColor(startColor);
    SetInnerBorderWidth(innerBorderWidth);
    SetInnerBorderColor(innerBorderColor);
    SetEndColor(endColor);
    SetStartPoint(startPoint);
    SetEndPoint(endPoint);
}

void RndRadial::Draw(Batch& batch, const Rect& box, float opacity) {
    // Saturation goes into the batch, not the material, so ApplyProps leaves it out.
    batch.effects.saturation *= glm::clamp(saturation, 0.f, 1.f);
    RoundedRectngle::Draw(batch, box, opacity);
}

void RndRadialShadowed::ApplyProps() {
    RndRadial::ApplyProps();
    SetDepthColor(depthColor);
    SetDepth(depth);
}

void RndLinearShadowed::ApplyProps() {
    RndRadialShadowed::ApplyProps();
    // Has to follow the base call, which turns the radial gradient on.
    matInstance.radial = false;
}

void RndTexturedShadowed::ApplyProps() {
    RndRadialShadowed::ApplyProps();
    SetTexture(texture);
    // A picture of 200 by 100 gives 2; without one the stored ratio stays.
    SetTextureRatio(texture ? texture->Box().size.x / texture->Box().size.y : textureRatio);
}
