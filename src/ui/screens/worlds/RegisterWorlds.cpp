/*
 * Adds the component classes of the world screens, the old map and the world selection to the
 * given Types. PlanetView and WorldSky have no include here, because WorldsChangeController.h
 * brings in both. A class added to this list needs its full definition included above.
 */
#include "ui/screens/worlds/RegisterWorlds.h"

#include "engine/world/Types.h"
#include "ui/screens/worlds/HardModeButton.h"
#include "ui/screens/worlds/HardModePopupController.h"
#include "ui/screens/worlds/LevelUnlockAbilitiesPopup.h"
#include "ui/screens/worlds/WorldsChangeController.h"
#include "ui/screens/worlds/oldmap/HeroMapItem.h"
#include "ui/screens/worlds/oldmap/WorldItem.h"
#include "ui/screens/worlds/oldmap/WorldsSelector.h"
#include "ui/screens/worlds/selection/WorldsSelectionPopup.h"

void RegisterWorlds(Types& types) {
    types.Add<HardModeButton>();
    types.Add<HardModePopupController>();
    types.Add<HeroMapItem>();
    types.Add<LevelUnlockAbilitiesPopup>();
    types.Add<MapLevelItem>();
    types.Add<PlanetView>();
    types.Add<WorldItem>();
    types.Add<WorldSelectorItem>();
    types.Add<WorldSky>();
    types.Add<WorldsChangeController>();
    types.Add<WorldsSelectionPopup>();
    types.Add<WorldsSelector>();
}
