/*
 * Gives each panel a material of its own and draws it at the cached size. OnCreate runs the
 * virtual ApplyProps, so subclasses add their fields there; enabling and resizing only refresh the
 * size.
 */
#include "ui/widgets/shapes/RoundedRectngle.h"

#include "engine/ui/Rectangle.h"

void RectWidthHeightMaterialSupport::OnCreate() {
    // The copy comes first, or it would overwrite the applied fields.
    matInstance = protoMaterial;
    ApplyProps();
    UpdateWidthHeight();
}

void RectWidthHeightMaterialSupport::UpdateWidthHeight() {
    glm::vec2 size = Rectangle::On(Owner()).Size();
    Updated(width, size.x);
    Updated(height, size.y);
}

void RectWidthHeightMaterialSupport::Draw(Batch& batch, const Rect& box, float opacity) {
    drawer.Draw(batch, matInstance, {box.at, Size()}, opacity * colour.a);
}

void RoundedRectngle::ApplyProps() {
    SetRadius(radius);
    // Both setters write the same radii: 16 with -20 in the map gives 0, not -4.
    SetRadiusMap(radiusMap);
    SetSmoothing(smoothing);
    SetOuterBorderWidth(outerBorderWidth);
    SetOuterBorderColor(outerBorderColor);
}

void RndFlat::ApplyProps() {
    RoundedRectngle::ApplyProps();
    SetColor(color);
}
