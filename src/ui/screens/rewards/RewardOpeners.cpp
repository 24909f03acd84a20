/*
 * Opens the popup that reveals rewards, either for a plain list or for an opened chest. Each
 * overload ends in `OpenReveal`, which subscribes the caller's callback to the popup and then
 * builds its slides. The chest overloads first pass through `RevealBox`, which also counts the
 * opening in the player's statistics and reports it. They differ in what the popup shows, while
 * the report is based on the chest's own actions in both cases.
 */
#include <algorithm>

#include "core/Constants.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "core/time/TimeUtils.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "meta/rewards/ResourceReward.h"
#include "online/analytics/RewardStatData.h"
#include "online/analytics/StatModule.h"
#include "state/currencies/UnconventionalResourcesSettings.h"
#include "state/records/PlayerState.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/rewards/ResourceRewardPopup.h"

static std::int64_t SecondsSinceEventChestIsDue() {
    auto& event = Runtime::PlayerState().statisticData->dungeonStatDatas[Constants::Statistic::DungeonEventName];
    // The division turns milliseconds into whole seconds, so a difference of 90500 is returned as
    // 90.
    return WrappingDifference(TimeUtils::Now(), event.rewardAllowedFrom) / 1000;
}

static void ReportStat(const std::vector<LootBoxAction>& actions, const LootBox& box, ChestOrigin origin, bool isFree) {
    GrantStep step;  // saves both counters at once, since achievements use them
    auto& done = *Runtime::PlayerState().statisticData;
    CountUp(done.anyChestOpenedCount);
    // A box with a price in keys raises both counters, one without raises just the first. This
    // happens before the check for `stats`, so the player's counters also grow when there is no
    // module to report to.
    if (box.settings.priceKeys > 0) CountUp(done.keyChestOpenedCount);
    auto& stats = GameServices::Instance().statModule;
    if (!stats) return;
    try {
        auto content = RewardStatData::Of(actions);
        stats->ReportChestClaimed(box.name, content, ToInt(box.settings.priceGems), ToInt(box.settings.priceKeys),
                                  origin == ChestOrigin::game_event ? SecondsSinceEventChestIsDue() : 0, origin,
                                  isFree);
        // `none_of` is true for an empty range, so the check for empty actions is needed to keep a
        // chest without content from being reported as income.
        if (!actions.empty() && std::ranges::none_of(actions, &LootBoxAction::ApplyClear))
            stats->ReportCurrencyEarned(box.name, content);
    } catch (...) {
        // `RevealBox` builds the popup after the report, so an exception that escaped from here
        // would leave the player without the slides.
        Log::Caught("the report of a chest");
    }
}

static void OpenReveal(std::function<void()> callback, const std::function<void(ResourceRewardPopup&)>& build) {
    // The lambda captures by reference and moves `callback` away, so it relies on being run once,
    // before `OpenPopup` returns.
    OpenPopup<ResourceRewardPopup>(ResourceRewardPopup::PopupId, [&](auto& popup) {
        // Subscribing before `build` means that an `OnFinish` raised during the build would still
        // reach the callback.
        if (callback) popup.OnFinish.Subscribe(std::move(callback));
        build(popup);
    });
}

static void RevealBox(const LootBox& box, const std::vector<LootBoxAction>& actions, const RewardList& shown,
                      std::function<void()> callback, ChestOrigin origin, bool isFree) {
    OpenReveal(std::move(callback), [&](auto& popup) {
        ReportStat(actions, box, origin, isFree);
        popup.Owner().template Find<Popup>()->LetClockRun();
        popup.Build(shown, box.name);
    });
}

void GameSceneManager::OpenRewardPopup(Rewards data, Callback callback, const std::string& boxName) {
    // This path touches no statistics, even if a box name is given.
    OpenReveal(std::move(callback), [&](auto& popup) { popup.Build(data, boxName); });
}

void GameSceneManager::OpenRewardPopup(const LootBox& box, std::vector<LootBoxAction> actions, Callback callback,
                                       ChestOrigin origin, bool isFree) {
    RevealBox(box, actions, ResourceReward::GenerateFromLootBox(actions), std::move(callback), origin, isFree);
}

void GameSceneManager::OpenRewardPopup(const LootBox& box, std::vector<LootBoxAction> actions, Rewards data,
                                       Callback callback, ChestOrigin origin, bool isFree) {
    // Merging changes the items, so it gets copies: the report needs the chest's own content.
    auto combined = ResourceReward::MergeRewardData(
        ResourceReward::Copies(ResourceReward::GenerateFromLootBox(actions)), ResourceReward::Copies(data));
    // Removes the chest itself from the rewards: listed there, it would look like another chest that was in it.
    std::erase_if(combined, [](auto& item) { return item->Type() == RewardType::Chests; });
    // What `data` adds to the chest's content is shown on the slides but doesn't appear in the
    // report, which gets `actions`.
    RevealBox(box, actions, combined, std::move(callback), origin, isFree);
}
