/*
 * Registers the widget kit in one call by handing the same registry to the function of each group.
 */
#include "ui/widgets/RegisterKit.h"

#include "engine/world/Types.h"
#include "ui/widgets/LoadingController.h"
#include "ui/widgets/RegisterControls.h"
#include "ui/widgets/bars/RegisterBars.h"
#include "ui/widgets/labels/RegisterLabels.h"
#include "ui/widgets/layouts/Carousel.h"
#include "ui/widgets/layouts/ShrinkToFit.h"
#include "ui/widgets/motion/RegisterMotion.h"
#include "ui/widgets/shapes/RegisterShapes.h"

void RegisterKit(Types& types) {
    RegisterControls(types);
    // These three are added directly, because RegisterControls leaves them out, although two of
    // them are layouts.
    types.Add<Carousel>();
    types.Add<LoadingController>();
    types.Add<ShrinkToFit>();
    RegisterShapes(types);
    RegisterBars(types);
    RegisterMotion(types);
    RegisterLabels(types);
}
