/*
 * Adds the component types used by the popups, and LoadingWorld, to the table that the caller
 * passes in. Each call names only the type, as the popup classes list their fields and handlers
 * themselves. ICachedPopup is missing because it is an interface, not a component.
 */
#include "ui/screens/popups/RegisterPopups.h"

#include "engine/world/Types.h"
#include "ui/screens/loading/LoadingWorld.h"
#include "ui/screens/popups/BattleStateResumePopup.h"
#include "ui/screens/popups/GlobalMessagePopup.h"
#include "ui/screens/popups/InfoPopup.h"
#include "ui/screens/popups/PauseAbility.h"
#include "ui/screens/popups/PauseActivator.h"
#include "ui/screens/popups/PausePopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/popups/PopupManager.h"
#include "ui/screens/popups/Shortcut.h"

void RegisterPopups(Types& types) {
    types.Add<BattleStateResumePopup>();
    types.Add<GlobalMessagePopup>();
    types.Add<LoadingWorld>();
    types.Add<PauseAbility>();
    types.Add<InfoPopup>();
    types.Add<PauseActivator>();
    types.Add<PausePopup>();
    types.Add<Popup>();
    types.Add<PopupManager>();
    types.Add<Shortcut>();
}
