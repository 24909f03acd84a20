#include "ui/screens/herorun/heroes/HeroRunHeroesController.h"

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "engine/base/Log.h"
#include "meta/events/GameEventsModule.h"

void HeroRunHeroesController::OnCreate() {
    disposables += rerollAllButton->onClick.Subscribe([this] { ReRollAll(); });
    disposables += GameServices::HeroRun().OnGameStart.Subscribe([this] { UpdateReRollAll(); });
    disposables += GameServices::HeroRun().OnRecordChange.Subscribe([this] { UpdateReRollAll(); });
}

void HeroRunHeroesController::OnStart() {
    auto& models = GameServices::HeroRun().heroModels();
    for (std::size_t i = 0; i < views.size(); ++i) {
        if (i >= models.size()) {
            Log::Warning("No hero with id " + std::to_string(i));
            continue;
        }
        views[i]->Build(int(i), *models[i]);
        Connect(*views[i], *models[i]);
    }
    UpdateReRollAll();
}

/// Connects a card with its hero. The callbacks check whether the card still exists, since they may come after an ad or
/// a visit to the shop.
void HeroRunHeroesController::Connect(EventHeroPreviewLarge& view, HeroRunHeroModel& model) {
    auto cheer = [card = Ref<EventHeroPreviewLarge>(&view)](bool isDone) {
        if (isDone && card) card->Cheer();
    };
    disposables += view.OnSelect.Subscribe([](int slot) { GameServices::HeroRun().SetSelectedHeroIndex(slot); });
    disposables += view.OnRevive.Subscribe([&model, cheer](int) { model.PurchaseReviveIntent(cheer); });
    disposables += view.OnRent.Subscribe([&model, cheer](int) { model.RentHeroIntent(cheer); });
    disposables += view.OnReroll.Subscribe([cheer](HeroRunHeroModel& hero) {
        GameSceneManager::OpenConfirmRerollPopup(hero.HeroName.Value(), hero.CurrentReRollPrice(),
                                                 [&hero, cheer] { hero.PurchaseReRollIntent(cheer); });
    });
}

void HeroRunHeroesController::ReRollAll() {
    GameServices::HeroRun().ReRollAllIntent([cards = views](bool isDone) {
        for (auto& card : cards)
            if (isDone && card) card->Cheer();
    });
}

void HeroRunHeroesController::UpdateReRollAll() {
    rerollAllButtonContainer->SetActive(GameServices::HeroRun().ReRollAllAllowed());
}
