#include "ui/screens/menu/MainSceneController.h"

#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelCompleteData.h"
#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/Engine.h"
#include "engine/draw/ModelView.h"
#include "engine/sound/Sounds.h"
#include "meta/energy/EnergyRestore.h"
#include "sound/SoundSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "state/saving/BattleStateModel.h"
#include "ui/screens/menu/PopupQueue.h"

void MainSceneController::OnStart() {
    SoundSettings::Apply();
    Engine::Sounds().Post("MenuMusic");
    Run(RestoreEnergy());
    auto* shown = PlayerSettings::GetCharacterAttributes(Runtime::PlayerSettings().Character());
    if (shown) {
        heroName->SetValue(shown->Name);
        auto& body = *shown->Owner().FindInChildren<ModelView>(Object::Look::All);
        hero->Owner().Find<ModelView>()->colour = body.colour;
    }
    Greet();
    auto& levels = Runtime::LevelSettingsProvider().Current();
    playButton->SetActive(levels.CurrentLevelIndex() < int(levels.Levels().size()));
    Runtime::EventService().Meta.MainMenuLoaded.Publish();
    PopupQueue::OnEnd.Raise();
    OfferSavedBattle();
}

Routine MainSceneController::RestoreEnergy() {
    while (true) {
        EnergyRestore::Check();
        timeToRestore->SetValue(EnergyRestore::Countdown());
        co_await RealSeconds(1);
    }
}

void MainSceneController::AfterLevelComplete(const LevelCompleteData& data) {
    energy->CountUp(data.energy);
    coins->CountUp(data.coins);
    keys->CountUp(data.keys);
}

void MainSceneController::OfferSavedBattle() {
    if (!BattleStateModel().HasSave()) return;
    GameSceneManager::OpenLoadSavePopup([](bool resume) {
        if (resume)
            Runtime::LevelSettingsProvider().Current().PlayWorld();
        else
            BattleStateModel().ResetSave();
    });
}
