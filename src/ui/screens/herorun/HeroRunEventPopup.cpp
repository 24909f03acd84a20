#include "ui/screens/herorun/HeroRunEventPopup.h"

#include "core/Constants.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/world/Scenes.h"
#include "meta/events/GameEventsModule.h"
#include "meta/rewards/ResourceReward.h"
#include "online/analytics/RewardOrigins.h"
#include "sound/SoundsManager.h"
#include "state/records/PlayerState.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/rewards/ResourceRewardPopup.h"

void GameSceneManager::OpenHeroRunEventPopup() {
    if (!GameServices::HeroRun().IsTurnedOn()) return;
    GameServices::HeroRun().ScheduleRefresh();  // begins the new event if the last one's rewards have been claimed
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

void HeroRunEventPopup::ShowGain(const std::vector<CommonRewardModel>& claimed, Object& from) {
    Runtime::SoundsManager().PlaySoundByName("Reward");
    LootReceiveAnimated::Resources gains{{ResourceType::Coin, 0}, {ResourceType::Gem, 0}, {ResourceType::Key, 0}};
    for (auto& bundle : claimed) {
        if (bundle.hasChest()) continue;
        gains[0].second += bundle.SoftAmount;
        gains[1].second += bundle.HardAmount;
        gains[2].second += bundle.KeysAmount;
    }
    std::erase_if(gains, [](auto& gain) { return gain.second < 1; });
    Run(lootReceive->AnimateReceiveResources(gains, Rectangle::Of(&from), flights));
    Run(RevealChests(claimed));
}

Routine HeroRunEventPopup::RevealChests(std::vector<CommonRewardModel> claimed) {
    for (auto& bundle : claimed) {
        if (!bundle.hasChest()) continue;
        GameSceneManager::OpenRewardPopup(bundle.LootboxModel, bundle.LootBoxActions(),
                                          ResourceReward::GenerateFromCommonRewardBalanceData(bundle), {},
                                          ChestOrigin::game_event, true);
        co_await Until([] { return !Engine::Scenes().Find(ResourceRewardPopup::PopupId); });
    }
}
