/*
 * Keeps a panel's own material in line with its rectangle and fields, and draws with it. Enabling
 * and resizing lead to ApplyProps, which caches the size, lets a subclass add its values through
 * ApplyOwnProps and sets the radii. After changing a field, call ApplyProps.
 */
#include "ui/widgets/shapes/FlatRadialRect.h"

#include "engine/base/Approximately.h"
#include "engine/ui/Rectangle.h"

void FlatRadialRect::OnCreate() {
    matInstance = originalMat;
}

void FlatRadialRect::ApplyProps() {
    if (!Owner().IsActive()) return;
    glm::vec2 size = Rectangle::On(Owner()).Size();
    // Without a size the panel keeps its last one and its material; a ProgressFilling carries on.
    if (!TakesNoSize() && (Approximately(size.x, 0) || Approximately(size.y, 0))) return;
    if (!Approximately(size.x, wCache)) wCache = size.x;
    if (!Approximately(size.y, hCache)) hCache = size.y;
    ApplyOwnProps();
    matInstance.radii = radius;
}

void FlatRadialRect::Draw(Batch& batch, const Rect& box, float opacity) {
    if (!box.IsEmpty()) drawer.Draw(batch, matInstance, {box.at, Size()}, opacity * colour.a);
}

void ProgressFilling::SetWidthNormalized(float nextPercent) {
    // `pCache` starts at -1, so even a first share of 0 counts as a change.
    if (!Approximately(nextPercent, pCache)) matInstance.share = pCache = nextPercent;
}

/// Applies the share once more: if it was set while the object was inactive, the material was only made afterwards.
void ProgressFilling::ApplyOwnProps() {
    if (pCache >= 0) matInstance.share = pCache;
}

void RadialRectWithLinear::ApplyOwnProps() {
    // The caches start at zeros, so a field left at zeros is not copied. Once another value was
    // applied, going back to zeros is a change too.
    if (!Approximately(point1, p1Cache)) matInstance.from = p1Cache = point1;
    if (!Approximately(point2, p2Cache)) matInstance.to = p2Cache = point2;
    if (!Approximately(color1, c1Cache)) matInstance.start = c1Cache = color1;
    if (!Approximately(color2, c2Cache)) matInstance.end = c2Cache = color2;
}
