/*
 * Answers the two buttons of the hard mode popup; the caller's callback arrives through
 * OpenHardModeInfoPopup.
 */
#include "ui/screens/worlds/HardModePopupController.h"

#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"

void HardModePopupController::HandleSwitchToHardMode() {
    // A second tap while the popup is closing must not toggle the mode again.
    if (Owner().Find<Popup>()->IsClosing()) return;
    if (toggleHardMode) toggleHardMode();
    HandleClose();
}

void HardModePopupController::HandleClose() {
    Owner().Find<Popup>()->Close();
}

void GameSceneManager::OpenHardModeInfoPopup(Callback toggleHardMode) {
    OpenPopup<HardModePopupController>(
        "HardModeInfo", [&](HardModePopupController& popup) { popup.toggleHardMode = std::move(toggleHardMode); });
}
