/*
 * Shows the player's progression of daily rewards as a scrolling list and passes a claim on to the
 * daily rewards service. The list, the countdown and the scroll position are all redone by
 * Refresh(), which runs when the availability of a reward changes or the player's state is
 * replaced. A tap on a card travels from its OnClaimClick to HandleClaim(), which ends in a reward
 * popup or a refusal.
 */
#include "ui/screens/claims/timed/DailyRewardPopup.h"

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/time/TimeUtils.h"
#include "engine/Engine.h"
#include "engine/ui/Ui.h"
#include "meta/rewards/timed/DailyRewardsModule.h"
#include "online/analytics/RewardOrigins.h"
#include "online/sync/PlayerStateProvider.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Refusal.h"
#include "ui/widgets/layouts/PopulateItems.h"

void GameSceneManager::OpenDailyRewardPopup() {
    // Without a model the popup doesn't open at all, because UpdateListItems() and
    // ScrollToCurrentItem() dereference it unchecked.
    if (GameServices::DailyRewards().Model) OpenPopup<DailyRewardPopup>("DailyReward");
}

void DailyRewardPopup::OnCreate() {
    disposables += closeButton->onClick.Subscribe([this] { HandleColse(); });
}

void DailyRewardPopup::OnStart() {
    // The list isn't filled anywhere else on opening, so the first Refresh() has to come from this
    // subscription.
    disposables += GameServices::DailyRewards().RewardAvailableRightNow.Subscribe([this](bool) { Refresh(); }, true);
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { Refresh(); });
}

void DailyRewardPopup::HandleColse() {
    ClosePopupOf(*this);
}

// The old countdown is ended before a new one starts, or each refresh would leave one more loop
// writing to the same text. Scrolling comes last, since it measures the rows that
// UpdateListItems() has just filled.
void DailyRewardPopup::Refresh() {
    EndRoutines();
    Run(UpdateCountdown());
    UpdateListItems();
    ScrollToCurrentItem();
}

// The loop has no exit of its own and runs until EndRoutines(). Once the time has run out, the
// text keeps its last value and is merely made invisible.
Routine DailyRewardPopup::UpdateCountdown() {
    while (true) {
        auto remaining = GameServices::DailyRewards().NextDailyRewardAvailableTime() - TimeUtils::Now();
        hud->opacity = remaining > 0 ? 1 : 0;
        if (remaining > 0) countdownParams->SetParameter("TIME", FormatCountdown(remaining));
        co_await RealSeconds(1);
    }
}

void DailyRewardPopup::UpdateListItems() {
    auto& model = *GameServices::DailyRewards().Model;
    auto& days = model.CurrentProgression->elements;
    PopulateItems(days.size(), *prefRewardItem, views, container->Owner(), [this](DailyRewardItem& card) {
        card.disposables += card.OnClaimClick.Subscribe([this](RewardList items) { HandleClaim(std::move(items)); });
    });
    // Views are matched to days by index, so PopulateItems() must have left at least one view for
    // each day.
    for (std::size_t day = 0; day < days.size(); ++day)
        views[day]->Build(int(day), model.CurrentStepNumber, GameServices::DailyRewards().RewardAvailableRightNow,
                          days[day]);
}

void DailyRewardPopup::UpdateListItemsAvailability() {
    for (auto& card : views) card->UpdateAvailability();
}

/// Scrolls so that the day before the current one is in the middle.
void DailyRewardPopup::ScrollToCurrentItem() {
    int step = GameServices::DailyRewards().Model->CurrentStepNumber.Value();
    if (step >= int(container->Owner().Children().size())) return;
    // Freshly filled rows need a layout pass before the container's size can be read.
    Engine::Ui().layouts.Arrange(*container);
    float viewport = scroll->viewport->Size().y, range = container->Size().y - viewport;
    // Example: with step 5 and a viewport of 1000, this is 125 + 1000 + 220 - 500 = 845. The clamp
    // handles the first days, whose offset can be negative, and the last ones, whose offset can
    // exceed the range.
    float offset = itemHeight / 2 + float(step - 1) * itemHeight + verticalPaddings / 2 - viewport / 2;
    // If the list is short, it can't be scrolled.
    if (range > 0) AnimateScrollTo(1 - std::clamp(offset, 0.f, range) / range);
}

// The target is measured from the bottom: 1 is the top of the list and 0 its end. A scroll still
// under way is killed first, so that two tweens don't pull the list in different directions.
void DailyRewardPopup::AnimateScrollTo(float fromBottom) {
    currentScrollAnimation.Kill();
    currentScrollAnimation = TweenTo(
        *this, [this] { return scroll->Normalized().y; },
        [this](float y) {
            scroll->SetNormalized({0, y});
        },
        fromBottom, 1);
}

// Doesn't rebuild the list itself. The cards change through the subscriptions made in OnStart().
void DailyRewardPopup::HandleClaim(RewardList items) {
    // Copied, since the claim replaces the model's reward by the next day's.
    auto bundle = GameServices::DailyRewards().Model->CurrentRewardModel;
    Runtime::ResourceSettings().SyncTempViewMagicParts();
    GameServices::DailyRewards().CollectRewardIntent([&](CollectRewardResult result) {
        if (!result.Success)
            ShowRefusal(NameOf(result.FailReason));
        else if (bundle->hasChest())
            GameSceneManager::OpenRewardPopup(bundle->LootboxModel, bundle->LootBoxActions(), items, {},
                                              ChestOrigin::daily_reward, true);
        else
            GameSceneManager::OpenRewardPopup(items, {}, "");
    });
}
