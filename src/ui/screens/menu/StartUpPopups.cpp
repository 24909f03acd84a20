/*
 * Fills the popup queue for the first opening of the menu. The conditions for the idle reward, the
 * saved battle and the offers are checked while queueing, and an offer is checked again when its
 * turn comes. OnEnd is raised by a last task behind the offers, or directly if none were queued.
 */
#include "ui/screens/menu/StartUpPopups.h"

#include "battle/level/modes/BattleStateSaveModule.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/time/TimeUtils.h"
#include "engine/base/Number.h"
#include "meta/rewards/timed/IdleRewardsModule.h"
#include "meta/shop/ShopModule.h"
#include "settings/flags/ABProviderModule.h"
#include "state/records/PlayerState.h"
#include "ui/screens/menu/PopupQueue.h"

// In milliseconds, as AddTask expects.
constexpr float pauseBeforeOffers = 3000;

static void QueueIdleReward(PopupQueue& queue) {
    if (GameServices::IdleRewards().CanClaim.Value()) queue.Add("Idle", GameSceneManager::OpenIdlePopup);
}

static void QueueSavedBattle(PopupQueue& queue) {
    if (!GameServices::Instance().battleStateSaveModule->HasSave()) return;
    queue.Add("ContinueGame", [] { GameServices::Instance().battleStateSaveModule->ShowPopup(); });
}

/// Opens an offer, unless it has ended since it was queued.
static void OpenOffer(const ShopItem& offer) {
    if (!offer->AvailableModel.exist.Value()) return PopupQueue::Instance().Skip();
    GameSceneManager::OpenSpecialOfferPopup(offer, {});
}

/// Queues special offers, from the second session on and only once per cooldown. Returns whether there were any.
static bool QueueSpecialOffers(PopupQueue& queue) {
    auto& state = Runtime::PlayerState();
    auto& lastShown = state.shopData->specialOffersLastShownTime;
    std::int64_t now = TimeUtils::Now() / 1000;
    bool wasAhead = lastShown > now;  // the device's clock, when they were last shown
    // If the clock was set back, the offers are due at once; otherwise they would stay away until
    // it had caught up. With 5000 stored and 4000 now, for example, nothing is left to wait for.
    bool isDue = wasAhead || WrappingDifference(now, lastShown) >= ABProviderModule::GetSpecialOffersCooldown();
    if (state.statisticData->sessionId <= 1 || !isDue) return false;
    // Stored before the search, so the cooldown starts even if no offer is found.
    lastShown = now;

    bool hasAny = false;
    for (auto& item : GameServices::Shop().GetShopItems()) {
        if (item->Category != ShopCategory::SpecialOffers || !item->AvailableModel.exist.Value()) continue;
        // The lambda keeps its own copy of the item, since it runs long after this loop.
        queue.Add("SpecialOfferDetails", [item] { OpenOffer(item); });
        hasAny = true;
    }
    return hasAny;
}

void QueueStartUpPopups() {
    auto& queue = PopupQueue::Instance();
    QueueIdleReward(queue);
    QueueSavedBattle(queue);
    // The empty action does nothing; the entry exists for its delay, which holds back the offers
    // behind it.
    queue.AddTask(PopupQueue::Action(), pauseBeforeOffers);
    if (QueueSpecialOffers(queue))
        queue.AddTask([] { PopupQueue::OnEnd.Raise(); }, 0);
    else
        PopupQueue::OnEnd.Raise();
}
