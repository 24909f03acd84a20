#include "ui/widgets/RegisterKit.h"

#include "engine/world/Types.h"
#include "ui/widgets/LoadingController.h"
#include "ui/widgets/RegisterControls.h"
#include "ui/widgets/SmoothAppearenceElement.h"

void RegisterKit(Types& types) {
    RegisterControls(types);
    types.Add<LoadingController>();
    types.Add<SmoothAppearenceElement>();
}
