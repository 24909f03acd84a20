#include "ui/screens/herorun/HeroRunControlGroup.h"

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "meta/events/GameEventsModule.h"
#include "state/records/PlayerState.h"
#include "ui/screens/menu/PopupQueue.h"

static const char* TermOf(GoBattleError error) {
    switch (error) {
        case GoBattleError::NoEnergy:
            return "herorun.error.energy";
        case GoBattleError::SelectedHeroUnavailable:
            return "herorun.error.hero";
        case GoBattleError::EventNotActive:
            return "herorun.error.early";
        default:
            return "";
    }
}

void HeroRunControlGroup::OnCreate() {
    auto& module = GameServices::HeroRun();
    auto update = [this](auto&&...) { UpdateView(); };
    disposables += startButton->onClick.Subscribe([this] { Start(); });
    disposables += module.EnergyCount.Subscribe(update);
    disposables += module.IsEventActive.Subscribe(update);
    disposables += module.OnSelectedHeroChange.Subscribe(update);
    for (auto* change : {&module.OnGameStart, &module.OnRevive, &module.OnRoll, &module.OnRent, &module.OnRecordChange})
        disposables += change->Subscribe(update);
    // The signals above aren't enough: a hero also revives when the waiting time is over, and OnRoll is raised before
    // it is known whether the new hero is allowed.
    for (auto& hero : module.heroModels()) {
        disposables += hero->IsAlive.Subscribe(update);
        disposables += hero->IsHeroAllowed.Subscribe(update);
    }
    disposables +=
        Runtime::EventService().Game.LoadingFailed.Subscribe([](auto&) { PopupQueue::Instance().SetLeaving(false); });
}

void HeroRunControlGroup::Start() {
    if (GameServices::HeroRun().GoBattle().IsSuccess) PopupQueue::Instance().SetLeaving(true);
}

void HeroRunControlGroup::UpdateView() {
    auto result = GameServices::HeroRun().CanGoBattle();
    startButtonContainer->SetActive(result.IsSuccess);
    errorContainer->SetActive(!result.IsSuccess);
    errorText->SetTerm(TermOf(result.Error));
    fighter->Build({.heroName = Runtime::PlayerState().character});
}
