/*
 * Adds the shape components to the type registry, one call for each class.
 * RectWidthHeightMaterialSupport has no entry, though RoundedRectngle derives from it.
 */
#include "ui/widgets/shapes/RegisterShapes.h"

#include "engine/world/Types.h"
#include "ui/widgets/shapes/FlatRadialRect.h"
#include "ui/widgets/shapes/RadialRect.h"
#include "ui/widgets/shapes/ReceiptIcon.h"
#include "ui/widgets/shapes/RndRadial.h"
#include "ui/widgets/shapes/RoundedRectngle.h"
#include "ui/widgets/shapes/SizeBroadcast.h"

void RegisterShapes(Types& types) {
    types.Add<FlatRadialRect>();
    types.Add<ProgressFilling>();
    types.Add<RadialRectWithLinear>();
    types.Add<RasterRadialGradient>();
    types.Add<RadialRect>();
    types.Add<ReceiptIcon>();
    // Bases don't come first in this list: RoundedRectngle, from which this class derives, follows
    // below.
    types.Add<RndRadial>();
    types.Add<RndRadialShadowed>();
    types.Add<RndLinearShadowed>();
    types.Add<RndTexturedShadowed>();
    types.Add<RoundedRectngle>();
    types.Add<RndFlat>();
    // Adds no behaviour to RndFlat, but is a separate type and so has its own entry.
    types.Add<RndFlatVarying>();
    types.Add<SizeBroadcast>();
}
