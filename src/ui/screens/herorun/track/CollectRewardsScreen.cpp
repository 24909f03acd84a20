/*
 * Builds a card for each reward of the hero run's track, in order, and spreads the cards over the
 * columns. Build starts afresh when the record changes, while UpdateViews keeps the cards and
 * refreshes what they show. A tap on a card claims one reward, and the button claims all that can
 * be claimed; both end by updating the cards and the button.
 */
#include "ui/screens/herorun/track/CollectRewardsScreen.h"

#include "core/GameServices.h"
#include "meta/events/GameEventsModule.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/screens/herorun/HeroRunEventPopup.h"
#include "ui/screens/herorun/track/ProgressRewardMarks.h"

void CollectRewardsScreen::OnCreate() {
    disposables += claimAllButton->onClick.Subscribe([this] { HandleClaimAllClick(); });
}

void CollectRewardsScreen::OnStart() {
    Build();
    disposables += GameServices::HeroRun().OnRecordChange.Subscribe([this] { Build(); });
    // The next event may begin and end while the page stays open. Rewards that are claimed during it don't raise
    // OnRecordChange, so their cards are updated here.
    disposables += GameServices::HeroRun().IsEventActive.Subscribe([this](bool) { UpdateViews(); });
}

void CollectRewardsScreen::Build() {
    // `views` is emptied before the objects are destroyed, so that it holds no card that is gone.
    // The column index below also relies on its starting at 0.
    for (auto& view : std::exchange(views, {})) view->Owner().Destroy();
    auto& track = GameServices::HeroRun().RewardsModule->Rewards();
    // Rounded up, so that the last column takes the shorter rest: 10 rewards in 3 columns give (10
    // + 2) / 3 = 4, thus 4, 4 and 2. An empty track gives 0, but then the loop that divides by it
    // doesn't run.
    std::size_t perColumn = (track.size() + containers.size() - 1) / containers.size();
    for (auto& entry : track) {
        auto& item = *fabItem->Copy(containers[views.size() / perColumn].Get()).Find<ProgressRewardItem>();
        item.Build(entry);
        // The signal belongs to the card itself, so this subscription isn't added to
        // `disposables`, which would collect more with each Build.
        item.OnPress.Subscribe([this, &item](auto& model) { HandleItemClick(model, item); });
        item.Owner().Find<ProgressRewardMilestoneStatic>()->Build(entry.MaxSection);
        views.emplace_back(&item);
    }
    UpdateViews();
}

void CollectRewardsScreen::UpdateViews() {
    for (auto& view : views) view->UpdateView();
    SetPressable(*claimAllButton, GameServices::HeroRun().HasUnclaimedReward());
}

void CollectRewardsScreen::HandleItemClick(const HeroRunRewardModel& model, ProgressRewardItem& tapped) {
    tapped.ShowClaim(model.ClaimIntent().Success);
    UpdateViews();
}

void CollectRewardsScreen::HandleClaimAllClick() {
    std::vector<CommonRewardModel> claimed;
    // Rewards whose claim fails are left out, so the gain shows what was really received.
    for (auto& entry : GameServices::HeroRun().RewardsModule->Rewards())
        if (entry.CanClaim() && entry.ClaimIntent().Success) claimed.push_back(entry.CommonRewardModel);
    UpdateViews();
    if (auto* page = Owner().FindInParents<HeroRunEventPopup>()) page->ShowGain(claimed, claimAllButton->Owner());
}
