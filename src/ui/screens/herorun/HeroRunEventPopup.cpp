#include "ui/screens/herorun/HeroRunEventPopup.h"

#include "core/Constants.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "meta/events/GameEventsModule.h"
#include "sound/SoundsManager.h"
#include "state/records/PlayerState.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/screens/popups/OpenPopup.h"

void GameSceneManager::OpenHeroRunEventPopup() {
    if (!GameServices::HeroRun().IsTurnedOn()) return;
    OpenPopup<HeroRunEventPopup>(Constants::SceneNames::HeroRunEvent, [](HeroRunEventPopup& popup) {
        popup.Build();
        popup.OnClose.Subscribe([&popup] { ClosePopupOf(popup); });
    });
}

void HeroRunEventPopup::OnStart() {
    disposables += GameServices::HeroRun().IsEventActive.Subscribe([this](bool) { Build(); });
    disposables += GameServices::HeroRun().OnRecordChange.Subscribe([this] { Build(); });
    Run(CountDown());
}

void HeroRunEventPopup::Build() {
    currentState = HeroRunTexts::State();
    isRunningState->SetActive(currentState == EventStates::InProgress);
    collectAllState->SetActive(currentState == EventStates::End);
    aboutState->SetActive(currentState == EventStates::NotStarted);
    timer->SetValue(HeroRunTexts::Countdown(currentState, true));
    question->SetTerm("herorun.choose", {HeroLocalizeFormatter::GetHeroName(Runtime::PlayerState().character)});
}

Routine HeroRunEventPopup::CountDown() {
    while (true) {
        co_await RealSeconds(1);
        timer->SetValue(HeroRunTexts::Countdown(currentState, true));
    }
}

void HeroRunEventPopup::ShowGain(const CommonRewardModel& bundle, Object& from) {
    Runtime::SoundsManager().PlaySoundByName("Reward");
    LootReceiveAnimated::Resources gains{{ResourceType::Coin, bundle.SoftAmount},
                                         {ResourceType::Gem, bundle.HardAmount},
                                         {ResourceType::Key, bundle.KeysAmount}};
    std::erase_if(gains, [](auto& gain) { return gain.second < 1; });
    Run(lootReceive->AnimateReceiveResources(gains, Rectangle::Of(&from), flights));
}
