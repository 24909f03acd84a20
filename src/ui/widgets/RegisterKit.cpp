#include "ui/widgets/RegisterKit.h"

#include "engine/world/Types.h"
#include "ui/widgets/LoadingController.h"
#include "ui/widgets/ResourceSlot.h"
#include "ui/widgets/SmoothAppearenceElement.h"

void RegisterKit(Types& types) {
    types.Add<LoadingController>();
    types.Add<ResourceSlot>();
    types.Add<SmoothAppearenceElement>();
}
