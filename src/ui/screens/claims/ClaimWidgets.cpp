/*
 * Drives the menu buttons that lead to the claim popups. Each OnStart takes its module from
 * GameServices, subscribes to it and keeps the subscription in disposables, so that the badge
 * follows what can be claimed. The achievements button decides once whether it exists, whereas the
 * two timed ones pass a check to FollowModule, which shows or hides them again and again.
 */
#include "ui/screens/claims/ClaimWidgets.h"

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "meta/rewards/goals/AchievementsModule.h"
#include "meta/rewards/timed/DailyRewardsModule.h"
#include "meta/rewards/timed/IdleRewardsModule.h"

void AchievementWidget::OnStart() {
    auto& module = *GameServices::Instance().achievementsModule;
    // Returns before anything is subscribed, since the button is about to go.
    if (!module.IsModuleTurnedOn()) return Owner().Destroy();
    disposables += module.SubscribeCanClaim([this](bool canClaim) { UpdateBadge(canClaim); });
    // Sets the badge for the moment at which the menu opens. The subscription brings the later
    // changes.
    UpdateBadge(module.CanClaimAnyAchievement());
}

void AchievementWidget::HandleClick() {
    GameSceneManager::OpenAchievementsPopup();
}

// Checks once now, and again after each lifecycle event and each time update. The button is hidden
// instead of destroyed, because a later check may have to show it.
void TimedWidget::FollowModule(std::function<bool()> isModuleTurnedOn) {
    auto& services = GameServices::Instance();
    auto checkExist = [this, isModuleTurnedOn] { Owner().SetActive(isModuleTurnedOn()); };
    disposables += services.applicationLifecycle->Subscribe([checkExist](bool) { checkExist(); });
    disposables += services.trustedTimeService->SubscribeUpdateTime(checkExist);
    checkExist();
}

void DailyRewardWidget::OnStart() {
    auto& module = GameServices::DailyRewards();
    // Without a model there is no step to show. FollowModule isn't reached either, so no later
    // check makes the button visible again.
    if (!module.Model) return Owner().SetActive(false);
    disposables += module.RewardAvailableRightNow.Subscribe([this](bool isDue) { badge->SetActive(isDue); }, true);
    // Steps count from 0 and days from 1: step 0 is shown as day 1, step 6 as day 7.
    disposables += module.Model->CurrentStepNumber.Subscribe(
        [this](int step) { dayIndex->SetParameter("DAY_NUMBER", std::to_string(step + 1)); }, true);
    FollowModule([] { return GameServices::DailyRewards().IsModuleTurnedOn(); });
}

void DailyRewardWidget::HandleClick() {
    GameSceneManager::OpenDailyRewardPopup();
}

void IdleWidget::OnStart() {
    auto& module = GameServices::IdleRewards();
    disposables += module.CanClaim.Subscribe([this](bool canClaim) { badge->SetActive(canClaim); }, true);
    FollowModule([] { return GameServices::IdleRewards().IsModuleTurnedOn(); });
}

void IdleWidget::HandleClick() {
    GameSceneManager::OpenIdlePopup();
}
