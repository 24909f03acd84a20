#include "ui/screens/herorun/HeroRunControlGroup.h"

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "meta/events/GameEventsModule.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/screens/herorun/HeroRunTexts.h"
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

/// Says in a whole sentence what the button will do, or what helps when there is none.
static const char* AdviceFor(const HeroRunModule& module) {
    auto& hero = *module.heroModels().at(std::size_t(module.SelectedHeroIndex()));
    if (module.EnergyCount.Value() < 1) return "herorun.advice.attempts";
    if (!hero.IsHeroAllowed.Value()) return "herorun.advice.token";
    if (!hero.IsAlive.Value()) return "herorun.advice.rest";
    if (hero.HeroName.Value() == Runtime::PlayerState().character) return "herorun.advice.alone";
    return Runtime::PlayerSettings().IsCharacterOpened(hero.HeroName.Value()) ? "herorun.advice.go"
                                                                              : "herorun.advice.locked";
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

void HeroRunControlGroup::OnStart() {
    UpdateView();
    Run(FollowTime());
}

/// The advice may tell how long the chosen hero still rests.
Routine HeroRunControlGroup::FollowTime() {
    while (true) {
        co_await RealSeconds(5);
        UpdateAdvice();
    }
}

void HeroRunControlGroup::Start() {
    if (GameServices::HeroRun().GoBattle().IsSuccess) PopupQueue::Instance().SetLeaving(true);
}

void HeroRunControlGroup::UpdateView() {
    auto result = GameServices::HeroRun().CanGoBattle();
    startButtonContainer->SetActive(result.IsSuccess);
    errorContainer->SetActive(!result.IsSuccess);
    errorText->SetTerm(TermOf(result.Error));
    noAttemptSign->SetActive(result.Error == GoBattleError::NoEnergy);
    fighter->Build({.heroName = Runtime::PlayerState().character});
    UpdateAdvice();
}

void HeroRunControlGroup::UpdateAdvice() {
    auto& module = GameServices::HeroRun();
    auto& chosen = *module.heroModels().at(std::size_t(module.SelectedHeroIndex()));
    advice->SetTerm(AdviceFor(module),
                    {HeroLocalizeFormatter::GetHeroName(chosen.HeroName.Value()),
                     std::to_string(Runtime::GameSettings().data.heroRunSettings.HeroRunHeroReviveTime),
                     HeroRunTexts::HoursAndMinutes(chosen.ReviveTimeLeft(), "common.hoursminutes")});
}
