#include "ui/screens/menu/MainSceneController.h"

#include "battle/level/modes/BattleStateSaveModule.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelCompleteData.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/Engine.h"
#include "engine/draw/ModelView.h"
#include "meta/energy/EnergyRestore.h"
#include "online/sync/PlayerStateProvider.h"
#include "sound/SoundsManager.h"
#include "state/currencies/ResourceType.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "ui/screens/menu/PopupQueue.h"

void MainSceneController::OnStart() {
    Run(RestoreEnergy());
    Show();
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { Show(); });
    Runtime::EventService().Meta.MainMenuLoaded.Publish();
    PopupQueue::OnEnd.Raise();
    OfferSavedBattle();
}

void MainSceneController::Show() {
    auto* shown = PlayerSettings::GetCharacterAttributes(Runtime::PlayerSettings().Character());
    if (shown) {
        heroName->SetValue(shown->Name);
        auto& body = *shown->Owner().FindInChildren<ModelView>(Object::Look::All);
        hero->Owner().Find<ModelView>()->colour = body.colour;
    }
    Greet();
    auto& levels = Runtime::LevelSettingsProvider().Current();
    playButton->SetActive(levels.CurrentLevelIndex() < int(levels.Levels().size()));
}

Routine MainSceneController::RestoreEnergy() {
    while (true) {
        EnergyRestore::Check();
        timeToRestore->SetValue(EnergyRestore::Countdown());
        co_await RealSeconds(1);
    }
}

/// The player has it already; the counter is set back, and gets it in ten parts.
static Routine CountGain(Ref<ResourceSlot> counter, int gained) {
    counter->BeginAnimationUpdate(counter->GetSource()->Value() - float(gained));
    for (int step = 9; step >= 0; --step) {
        co_await RealSeconds(0.03);
        counter->AnimateUpdate(counter->GetSource()->Value() - float(gained * step / 10));
    }
    counter->EndAnimationUpdate();
}

void MainSceneController::AfterLevelComplete(const LevelCompleteData& data) {
    Run(CountGain(energy, data.energy));
    Run(CountGain(coins, data.coins));
    if (data.coins > 0) Runtime::SoundsManager().UI.PlayResourceIncrementStart(ResourceType::Coin);
    Run(CountGain(keys, data.keys));
}

void MainSceneController::OfferSavedBattle() {
    auto& savedBattle = *GameServices::Instance().battleStateSaveModule;
    if (savedBattle.HasSave()) savedBattle.ShowPopup();
}
