/*
 * Picks the one free reward to suggest to the player. The checks run in a fixed order: idle
 * income, key chest, stage rewards, daily reward. The first that passes supplies both the text
 * term and the function that opens the reward, so a later one shows up only once the earlier ones
 * are taken.
 */
#include "ui/screens/shop/shortfall/FreeReward.h"

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "meta/rewards/goals/StageRewardsModule.h"
#include "meta/rewards/timed/DailyRewardsModule.h"
#include "meta/rewards/timed/IdleRewardsModule.h"

static bool HasKeysForChest() {
    return GameServices::Instance().conditionChecker->CheckCommon(std::string("hasKeysChest")).IsSatisfied;
}

static void OpenKeyChest() {
    LootBox box = Runtime::UnconventionalResources().ByKeys();  // copied, since opening it may change which one is next
    LootBoxOpener::Instance().Open(box, {}, ChestOrigin::main_menu);
}

std::optional<FreeReward> FreeReward::Next() {
    // Leaves before any reward module is asked.
    if (Runtime::InBattleNow()) return {};
    if (GameServices::IdleRewards().CanClaim.Value())
        return FreeReward{"shop.missing.free.income", GameSceneManager::OpenIdlePopup};
    if (HasKeysForChest()) return FreeReward{"shop.missing.free.chest", OpenKeyChest};
    if (GameServices::StageRewards().HasReward.Value())
        return FreeReward{"shop.missing.free.stage", GameSceneManager::OpenStageRewardsPopup};
    if (GameServices::DailyRewards().RewardAvailableRightNow.Value())
        return FreeReward{"shop.missing.free.daily", GameSceneManager::OpenDailyRewardPopup};
    // Callers have to expect an empty result outside battles too, when nothing waits.
    return {};
}
