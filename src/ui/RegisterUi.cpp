#include "ui/RegisterUi.h"

#include "engine/world/Types.h"
#include "ui/screens/MainSceneController.h"
#include "ui/widgets/LoadingController.h"
#include "ui/widgets/ResourceSlot.h"

void RegisterGameUi(Types& types) {
    types.Add<LoadingController>();
    types.Add<MainSceneController>();
    types.Add<ResourceSlot>();
}
