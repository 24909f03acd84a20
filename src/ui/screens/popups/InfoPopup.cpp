/*
 * Tells whoever opened the popup that it is done, and then closes it.
 */
#include "ui/screens/popups/InfoPopup.h"

#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"

void InfoPopup::HandleClose() {
    // The callback is emptied before the call, so a second tap can't run it again.
    if (auto done = std::exchange(onDoneCallback, {})) done();
    if (auto* popup = Owner().Find<Popup>()) popup->Close();
}

void GameSceneManager::OpenMigrateConfigPopup(Callback onCloseCallback) {
    OpenPopup<InfoPopup>("MigrateConfig", [&](InfoPopup& popup) { popup.onDoneCallback = std::move(onCloseCallback); });
}
