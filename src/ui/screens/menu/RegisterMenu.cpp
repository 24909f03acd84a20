/*
 * Registers component classes of the menu with the given Types, one call for each class.
 */
#include "ui/screens/menu/RegisterMenu.h"

#include "engine/world/Types.h"
#include "ui/screens/menu/LootReceiveAnimated.h"
#include "ui/screens/menu/MainCanvas.h"
#include "ui/screens/menu/MainSceneController.h"
#include "ui/screens/menu/PageControl.h"
#include "ui/screens/menu/PlayButtonController.h"
#include "ui/screens/menu/widgets/CircularCountdown.h"
#include "ui/screens/menu/widgets/GameModesController.h"
#include "ui/screens/menu/widgets/GearTabButtonNotificationController.h"
#include "ui/screens/menu/widgets/KeyLootBoxButtonController.h"
#include "ui/screens/menu/widgets/LootBoxAnimationEvents.h"
#include "ui/screens/menu/widgets/MenuHero.h"

void RegisterMenu(Types& types) {
    // The list is in alphabetical order, not by inheritance: CircularCountdown comes before its
    // base, CircularWidget. The base has no include of its own above, since CircularCountdown.h
    // brings it in; if that class were removed, its header would have to be included directly.
    types.Add<CircularCountdown>();
    types.Add<CircularWidget>();
    types.Add<GameModesController>();
    types.Add<GearTabButtonNotificationController>();
    types.Add<KeyLootBoxButtonController>();
    types.Add<LootBoxAnimationEvents>();
    types.Add<LootReceiveAnimated>();
    types.Add<MainCanvas>();
    types.Add<MainSceneController>();
    types.Add<MenuHero>();
    types.Add<PageControl>();
    types.Add<PlayButtonController>();
}
