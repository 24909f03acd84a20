/*
 * Fills the list with the unfinished chains and runs the claim of a reward. A row's OnCollect
 * leads to HandleTryToCollect, which claims and hands the reward popup a callback to AfterReveal.
 * From the click until AfterReveal, isCollecting blocks further claims and the row stays locked.
 * Rows and chains share their index, which is also the id that a row reports.
 */
#include "ui/screens/claims/goals/AchievementsPopup.h"

#include <algorithm>

#include "core/GameServices.h"
#include "meta/rewards/ResourceReward.h"
#include "meta/rewards/goals/AchievementsModule.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Refusal.h"

void GameSceneManager::OpenAchievementsPopup() {
    OpenPopup<AchievementsPopup>("Achievements");
}

void AchievementsPopup::OnCreate() {
    disposables += closeButton->onClick.Subscribe([this] { HandleClose(); });
}

void AchievementsPopup::HandleClose() {
    ClosePopupOf(*this);
}

// Adds the rows one after another, 0.05 seconds apart, so the tenth comes about 0.45 seconds after
// the first. The list of chains is complete from the start, while views still grows.
Routine AchievementsPopup::SpawnItems() {
    models = GameServices::Instance().achievementsModule->GetUnfinishedAchievementsSequenceModels();
    emptyNote->SetActive(models.empty());
    for (std::size_t i = 0; i < models.size(); ++i) {
        auto& row = *prefItem->Copy(container.Get()).Find<AchievementsListItem>();
        views.push_back(&row);
        row.Build(models[i], int(i));
        row.AnimateIn();
        disposables += row.OnCollect.Subscribe([this](auto model, int id) { HandleTryToCollect(model, id); });
        co_await RealSeconds(0.05);
    }
}

void AchievementsPopup::HandleTryToCollect(AchievementsListItem::Model model, int id) {
    // Ignores clicks on any row while a claim is running. Only AfterReveal clears the flag, so
    // each way out below has to lead to goOn.
    if (std::exchange(isCollecting, true)) return;
    auto view = std::size_t(id) < views.size() ? views[std::size_t(id)] : Ref<AchievementsListItem>();
    RewardList items;  // filled before the claim, after which the chain has its next reward
    if (model->RewardModel) items = ResourceReward::GenerateFromCommonRewardBalanceData(*model->RewardModel);
    // Locked before the claim, because the claim already moves the chain on and would make the bar
    // jump to the next goal.
    if (view) view->Lock();
    auto result = model->Claim();
    // Keeps the chain alive, but holds the popup and the row only by Ref, since either may be gone
    // when this is called.
    auto goOn = [self = Ref<AchievementsPopup>(this), model, view] {
        if (self) self->AfterReveal(*model, view.Get());
    };
    if (result.Success) return GameSceneManager::OpenRewardPopup(items, goOn, "");
    ShowRefusal(NameOf(result.FailReason));
    // A refused claim opens no reward popup, so the row is unlocked from here.
    goOn();
}

void AchievementsPopup::AfterReveal(const AchievementsSequenceModel& model, AchievementsListItem* view) {
    isCollecting = false;
    // Looks at the chains and not at the rows, because a finished row is still there until its
    // animation ends.
    emptyNote->SetActive(std::ranges::all_of(models, &AchievementsSequenceModel::IsFinished));
    if (!view) return;
    if (model.IsFinished())
        view->AnimateOut();
    else
        view->UnLock();
}
