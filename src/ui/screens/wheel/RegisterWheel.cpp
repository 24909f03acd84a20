/*
 * Adds the reel, the card and the popup of the ability wheel to the given types.
 */
#include "ui/screens/wheel/RegisterWheel.h"

#include "engine/world/Types.h"
#include "ui/screens/wheel/AbilityReel.h"
#include "ui/screens/wheel/AbilitySelectButton.h"
#include "ui/screens/wheel/AbilityWheel.h"

void RegisterWheel(Types& types) {
    types.Add<AbilityReel>();
    types.Add<AbilitySelectButton>();
    types.Add<AbilityWheel>();
}
