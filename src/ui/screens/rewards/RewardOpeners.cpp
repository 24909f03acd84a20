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
#include "meta/rewards/RewardStatData.h"
#include "meta/rewards/UnconventionalResourcesSettings.h"
#include "online/analytics/StatModule.h"
#include "state/records/PlayerState.h"

static std::int64_t SecondsSinceEventChestIsDue() {
    auto& event = Runtime::PlayerState().statisticData->dungeonStatDatas[Constants::Statistic::DungeonEventName];
    return WrappingDifference(TimeUtils::Now(), event.rewardAllowedFrom) / 1000;
}

static void ReportStat(const std::vector<LootBoxAction>& actions, const LootBox& box, ChestOrigin origin, bool isFree) {
    GrantStep step;  // achievements count on these two
    auto& done = *Runtime::PlayerState().statisticData;
    CountUp(done.anyChestOpenedCount);
    if (box.settings.priceKeys > 0) CountUp(done.keyChestOpenedCount);
    auto& stats = GameServices::Instance().statModule;
    if (!stats) return;
    try {
        auto content = RewardStatData::Of(actions);
        stats->ReportChestClaimed(box.name, content, ToInt(box.settings.priceGems), ToInt(box.settings.priceKeys),
                                  origin == ChestOrigin::game_event ? SecondsSinceEventChestIsDue() : 0, origin,
                                  isFree);
        if (!actions.empty() && std::ranges::none_of(actions, &LootBoxAction::ApplyClear))
            stats->ReportCurrencyEarned(box.name, content);
    } catch (...) {
        Log::Caught("the report of a chest");
    }
}

void GameSceneManager::OpenRewardPopup(Rewards, Callback callback, const std::string&) {
    if (callback) callback();
}

void GameSceneManager::OpenRewardPopup(const LootBox& box, std::vector<LootBoxAction> actions, Callback callback,
                                       ChestOrigin origin, bool isFree) {
    ReportStat(actions, box, origin, isFree);
    OpenRewardPopup(ResourceReward::GenerateFromLootBox(actions), std::move(callback), box.name);
}

void GameSceneManager::OpenRewardPopup(const LootBox& box, std::vector<LootBoxAction> actions, Rewards,
                                       Callback callback, ChestOrigin origin, bool isFree) {
    OpenRewardPopup(box, std::move(actions), std::move(callback), origin, isFree);
}
