/*
 * Opens the pause popup and handles the player's answer. The key, the loss of focus and the button
 * all lead to Open, which locks the joystick until PopupCallback unlocks it. OnFrame keeps trying
 * while the window is away, so a popup that is open at first only delays the pause.
 */
#include "ui/screens/popups/PauseActivator.h"

#include "battle/level/waves/LevelCompleteController.h"
#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/ui/Ui.h"
#include "sound/SoundsManager.h"
#include "ui/hud/Joystick.h"
#include "ui/screens/popups/Popup.h"

bool PauseActivator::NoPopups() {
    return !Popup::Top();
}

void PauseActivator::OnFrame() {
    bool byKey = Engine::Input().WasChosen("Pause") && !Engine::Ui().pointer.IsBlocked();
    if ((byKey || isAway) && NoPopups()) Open();
}

void PauseActivator::OnPause(bool paused) {
    isAway = paused;
    if (paused && NoPopups()) Open();
}

void PauseActivator::OnDestroy() {
    if (auto* sounds = SoundsManager::Find()) sounds->UI.ExitPause();
}

void PauseActivator::Open() {
    // `opened` stays true until the answer arrives, so repeated calls from OnFrame don't open a
    // second popup.
    if (opened || !allowPause || !Runtime::OnBattle().LevelCompleteController) return;
    opened = true;
    Joystick::Allow(false);
    // The popup may outlive this component, so the callback checks the reference before using it.
    GameSceneManager::ShowPause([self = Ref<PauseActivator>(this)](auto& command) {
        if (self) self->PopupCallback(command);
    });
}

void PauseActivator::PopupCallback(const std::string& command) {
    opened = false;
    Joystick::Allow(true);
    if (command == "home") Runtime::OnBattle().LevelCompleteController->DoQuitLevel();
}
