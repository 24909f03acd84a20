#include "ui/screens/MainSceneController.h"

#include "battle/level/LevelSettingsProvider.h"
#include "core/EventService.h"
#include "core/Runtime.h"
#include "state/PlayerSettings.h"
#include "state/PreviewAttributes.h"

void MainSceneController::OnStart() {
    auto* shown = PlayerSettings::GetCharacterAttributes(Runtime::PlayerSettings().Character());
    if (shown) heroName->SetValue(shown->Name);
    Greet();
    Runtime::EventService().Meta.MainMenuLoaded.Publish();
}

void MainSceneController::Play() {
    auto& levels = Runtime::LevelSettingsProvider();
    levels.SetDefaultOrHard();
    levels.Current().PlayWorld();
}
