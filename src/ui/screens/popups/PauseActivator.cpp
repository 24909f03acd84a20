#include "ui/screens/popups/PauseActivator.h"

#include "battle/level/waves/LevelCompleteController.h"
#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/world/Scenes.h"
#include "ui/hud/Joystick.h"

void PauseActivator::OnFrame() {
    if (Engine::Input().WasChosen("Pause") && NoPopups()) Open();
}

void PauseActivator::OnPause(bool paused) {
    if (paused && NoPopups()) Open();
}

/// The battle, and what is kept for good.
bool PauseActivator::NoPopups() {
    return Engine::Scenes().All().size() == 2;
}

void PauseActivator::Open() {
    auto& end = Runtime::OnBattle().LevelCompleteController;
    if (opened || !end || end->LevelFinished()) return;
    opened = true;
    Joystick::Allow(false);
    GameSceneManager::ShowPause([self = Ref<PauseActivator>(this)](auto& command) {
        if (self) self->PopupCallback(command);
    });
}

void PauseActivator::PopupCallback(const std::string& command) {
    opened = false;
    Joystick::Allow(true);
    if (command == "home") Runtime::OnBattle().LevelCompleteController->DoQuitLevel();
}
