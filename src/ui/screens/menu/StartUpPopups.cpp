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
#include "engine/world/Scenes.h"
#include "meta/rewards/timed/IdleRewardsModule.h"
#include "meta/shop/ShopModule.h"
#include "settings/flags/ABProviderModule.h"
#include "state/records/PlayerState.h"
#include "tutorial/TutorialService.h"
#include "ui/screens/heroes/NewFriend.h"
#include "ui/screens/menu/PopupQueue.h"
#include "ui/screens/menu/widgets/KeyLootBoxButtonController.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/shop/offers/SpecialOfferPopup.h"
#include "ui/screens/worlds/PlanetView.h"
#include "ui/screens/worlds/WorldsChangeController.h"

constexpr float pauseBeforeOffers = 3000;
constexpr double secondsOfRest = 2;

static void QueueIdleReward(PopupQueue& queue) {
    if (GameServices::IdleRewards().CanClaim.Value()) queue.Add("Idle", GameSceneManager::OpenIdlePopup);
}

static void QueueSavedBattle(PopupQueue& queue) {
    if (!GameServices::Instance().battleStateSaveModule->HasSave()) return;
    queue.Add("ContinueGame", [] { GameServices::Instance().battleStateSaveModule->ShowPopup(); });
}

/// Whether one of the two cards above Play has a reward that the player can take. An offer's Buy button lies over them.
static bool HasRewardAbovePlay() {
    auto* stages = Engine::Scenes().FindFirst<WorldsChangeController>();
    auto* keyChest = Engine::Scenes().FindFirst<KeyLootBoxButtonController>();
    return (stages && stages->HasStageReward()) || (keyChest && keyChest->IsReady());
}

/// Whether the player is doing something that an offer mustn't interrupt, or is likely to tap where the offer would
/// have its Buy button. On other pages than the world's, he may be reading. Whatever interrupts lessons counts, too:
/// after a battle, the menu first shows what he has won.
static bool IsBusy() {
    auto* tutorials = TutorialService::Find();
    bool isGuided = tutorials && (tutorials->anyTutorialPlay() || tutorials->interruptTutorials());
    bool seesWorld = PopupQueue::Instance().IsOnMainScene() && Engine::Scenes().FindFirst<PlanetView>();
    return Engine::Input().IsDown() || Popup::Top() || isGuided || !seesWorld || HasRewardAbovePlay();
}

/// Calls `then` once the player has touched nothing for a moment and isn't busy.
static Routine AwaitRest(PopupQueue::Action then) {
    double restsSince = Engine::Time().Real();
    while (Engine::Time().Real() < restsSince + secondsOfRest) {
        co_await NextFrame();
        if (IsBusy()) restsSince = Engine::Time().Real();
    }
    then();
}

/// Opens the offer, unless it has ended or the player has opened it himself in the meantime, or a new hero can join:
/// the player wants to see him first. The offer's button stays in the menu. `hasAnswered` tells whether he has closed
/// the offer before this one himself, and becomes true when he closes this one.
static void OpenOffer(const ShopItem& offer, const std::shared_ptr<bool>& hasAnswered) {
    bool isOver = !offer->AvailableModel.exist.Value();
    if (isOver || offer->isSeen || !NewFriend::Next().empty()) return PopupQueue::Instance().Skip();
    GameSceneManager::OpenSpecialOfferPopup(offer, [hasAnswered] { *hasAnswered = true; });
    if (auto* opened = Engine::Scenes().FindFirst<SpecialOfferPopup>()) opened->hasOpenedByItself = true;
    auto* popup = Popup::Top();
    bool coversMenu = !std::exchange(*hasAnswered, false);  // otherwise it only covers the place of the offer before it
    if (popup && coversMenu) popup->GiveWayToTaps();
}

/// The next offer follows at once when the player has closed the one before it. If that one gave way to a tap, he is
/// busy with something else, and the next one waits until he rests again.
static void QueueOffer(PopupQueue& queue, const ShopItem& offer, const std::shared_ptr<bool>& hasAnswered) {
    queue.AddTask(
        [hasAnswered](auto complete) {
            if (*hasAnswered) return complete();
            Scheduler::StartRoutine(AwaitRest(std::move(complete)));
        },
        0);
    queue.Add("SpecialOfferDetails", [offer, hasAnswered] { OpenOffer(offer, hasAnswered); });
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
    auto hasAnswered = std::make_shared<bool>(false);
    for (auto& item : GameServices::Shop().GetShopItems()) {
        if (item->Category != ShopCategory::SpecialOffers || !item->AvailableModel.exist.Value()) continue;
        item->isSeen = false;
        QueueOffer(queue, item, hasAnswered);
        hasAny = true;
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
