#include "ui/screens/menu/RegisterMenu.h"

#include "engine/world/Types.h"
#include "ui/screens/menu/MainSceneController.h"
#include "ui/screens/menu/PlayButtonController.h"

void RegisterMenu(Types& types) {
    types.Add<MainSceneController>();
    types.Add<PlayButtonController>();
}
