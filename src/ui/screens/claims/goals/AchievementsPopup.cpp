#include "ui/screens/claims/goals/AchievementsPopup.h"

#include <algorithm>

#include "core/GameServices.h"
#include "core/GrantStep.h"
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
    disposables += claimAllButton->onClick.Subscribe([this] { HandleClaimAll(); });
}

void AchievementsPopup::HandleClose() {
    ClosePopupOf(*this);
}

Routine AchievementsPopup::SpawnItems() {
    models = GameServices::Instance().achievementsModule->GetUnfinishedAchievementsSequenceModels();
    emptyNote->SetActive(models.empty());
    ShowClaimAll();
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
    if (std::exchange(isCollecting, true)) return;
    auto view = std::size_t(id) < views.size() ? views[std::size_t(id)] : Ref<AchievementsListItem>();
    RewardList items;  // filled before the claim, after which the chain has its next reward
    if (model->RewardModel) items = ResourceReward::GenerateFromCommonRewardBalanceData(*model->RewardModel);
    if (view) view->Lock();
    auto result = model->Claim();
    auto goOn = [self = Ref<AchievementsPopup>(this), model, view] {
        if (self) self->AfterReveal(*model, view.Get());
    };
    if (result.Success) return GameSceneManager::OpenRewardPopup(items, goOn, "");
    ShowRefusal(NameOf(result.FailReason));
    goOn();
}

/// Claims all that is ready, and shows it together. A chain whose next goals are reached, too, pays these at once.
void AchievementsPopup::HandleClaimAll() {
    if (std::exchange(isCollecting, true)) return;
    for (auto& view : views)
        if (view) view->Lock();
    GameSceneManager::OpenRewardPopup(
        ClaimAll(),
        [self = Ref<AchievementsPopup>(this)] {
            if (!self) return;
            for (std::size_t i = 0; i < self->views.size(); ++i)
                self->AfterReveal(*self->models[i], self->views[i].Get());
        },
        "");
}

RewardList AchievementsPopup::ClaimAll() {
    GrantStep step;  // saves them together
    RewardList items;
    for (auto& model : models)
        while (model->CanClaim.Value()) {
            auto next = ResourceReward::GenerateFromCommonRewardBalanceData(*model->RewardModel);
            if (!model->Claim().Success) break;
            items = ResourceReward::MergeRewardData(items, next);
        }
    return items;
}

void AchievementsPopup::ShowClaimAll() {
    auto ready = std::ranges::count_if(models, [](auto& model) { return model->CanClaim.Value(); });
    claimAllButton->Owner().SetActive(ready > 1);
}

void AchievementsPopup::AfterReveal(const AchievementsSequenceModel& model, AchievementsListItem* view) {
    isCollecting = false;
    ShowClaimAll();
    emptyNote->SetActive(std::ranges::all_of(models, &AchievementsSequenceModel::IsFinished));
    if (!view) return;
    if (model.IsFinished())
        view->AnimateOut();
    else
        view->UnLock();
}
