#include "ui/screens/menu/StartUpPopups.h"

#include "battle/level/modes/BattleStateSaveModule.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/time/Scheduler.h"
#include "core/time/TimeUtils.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "meta/rewards/timed/IdleRewardsModule.h"
#include "meta/shop/ShopModule.h"
#include "settings/flags/ABProviderModule.h"
#include "state/records/PlayerState.h"
#include "tutorial/TutorialService.h"
#include "ui/screens/heroes/NewFriend.h"
#include "ui/screens/menu/PopupQueue.h"
#include "ui/screens/popups/Popup.h"

constexpr float pauseBeforeOffers = 3000;
constexpr double secondsOfRest = 2;

static void QueueIdleReward(PopupQueue& queue) {
    if (GameServices::IdleRewards().CanClaim.Value()) queue.Add("Idle", GameSceneManager::OpenIdlePopup);
}

static void QueueSavedBattle(PopupQueue& queue) {
    if (!GameServices::Instance().battleStateSaveModule->HasSave()) return;
    queue.Add("ContinueGame", [] { GameServices::Instance().battleStateSaveModule->ShowPopup(); });
}

/// Calls `then` once the player has touched nothing for a moment, while no popup and no lesson is before him: an offer
/// mustn't interrupt what he is doing.
static Routine AwaitRest(PopupQueue::Action then) {
    double restsSince = Engine::Time().Real();
    while (Engine::Time().Real() < restsSince + secondsOfRest) {
        co_await NextFrame();
        auto* tutorials = TutorialService::Find();
        bool isBusy = Engine::Input().IsDown() || Popup::Top() || (tutorials && tutorials->anyTutorialPlay());
        if (isBusy || !PopupQueue::Instance().IsOnMainScene()) restsSince = Engine::Time().Real();
    }
    then();
}

/// Opens the offer, unless the player has opened it himself in the meantime, or a new hero can join: the player wants
/// to see him first. The offer's button stays in the menu.
static void OpenOffer(const ShopItem& offer, bool isFirst) {
    if (offer->isSeen || !NewFriend::Next().empty()) return PopupQueue::Instance().Skip();
    GameSceneManager::OpenSpecialOfferPopup(offer, [] {});
    auto* popup = Popup::Top();
    if (popup && isFirst) popup->GiveWayToTaps();  // the next ones only cover the place of the offer before them
}

/// Queues special offers, from the second session on and only once per cooldown. Returns whether there were any.
static bool QueueSpecialOffers(PopupQueue& queue) {
    auto& state = Runtime::PlayerState();
    auto& lastShown = state.shopData->specialOffersLastShownTime;
    std::int64_t now = TimeUtils::Now() / 1000;
    bool isDue = WrappingDifference(now, lastShown) >= ABProviderModule::GetSpecialOffersCooldown();
    if (state.statisticData->sessionId <= 1 || !isDue) return false;
    lastShown = now;

    bool hasAny = false;
    for (auto& item : GameServices::Shop().GetShopItems()) {
        if (item->Category != ShopCategory::SpecialOffers || !item->AvailableModel.exist.Value()) continue;
        item->isSeen = false;
        bool isFirst = !std::exchange(hasAny, true);
        if (isFirst) queue.AddTask([](auto complete) { Scheduler::StartRoutine(AwaitRest(std::move(complete))); }, 0);
        queue.Add("SpecialOfferDetails", [item, isFirst] { OpenOffer(item, isFirst); });
    }
    return hasAny;
}

void QueueStartUpPopups() {
    auto& queue = PopupQueue::Instance();
    QueueIdleReward(queue);
    QueueSavedBattle(queue);
    queue.AddTask(PopupQueue::Action(), pauseBeforeOffers);
    if (QueueSpecialOffers(queue))
        queue.AddTask([] { PopupQueue::OnEnd.Raise(); }, 0);
    else
        PopupQueue::OnEnd.Raise();
}
