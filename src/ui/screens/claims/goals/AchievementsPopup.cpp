#include "ui/screens/claims/goals/AchievementsPopup.h"

#include <algorithm>

#include "core/GameServices.h"
#include "engine/world/Scenes.h"
#include "meta/rewards/ResourceReward.h"
#include "meta/rewards/RewardItems.h"
#include "meta/rewards/goals/AchievementsModule.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Refusal.h"
#include "ui/screens/rewards/ResourceRewardPopup.h"

void GameSceneManager::OpenAchievementsPopup() {
    OpenPopup<AchievementsPopup>("Achievements");
}

void AchievementsPopup::OnCreate() {
    disposables += closeButton->onClick.Subscribe([this] { HandleClose(); });
}

void AchievementsPopup::HandleClose() {
    ClosePopupOf(*this);
}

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
    if (std::exchange(isCollecting, true)) return;
    auto view = std::size_t(id) < views.size() ? views[std::size_t(id)] : Ref<AchievementsListItem>();
    RewardList items;  // filled before the claim, after which the chain has its next reward
    if (model->RewardModel) items = ResourceReward::GenerateFromCommonRewardBalanceData(*model->RewardModel);
    if (view) view->Lock();
    auto result = model->Claim();
    auto goOn = [self = Ref<AchievementsPopup>(this), model, view] {
        if (self) self->AfterReveal(*model, view.Get());
    };
    if (result.Success) return ShowReward(items, goOn);
    ShowRefusal(NameOf(result.FailReason));
    goOn();
}

/// A few gems are soon seen, and the player may have more to claim.
void AchievementsPopup::ShowReward(const RewardList& items, std::function<void()> goOn) {
    GameSceneManager::OpenRewardPopup(items, std::move(goOn), "");
    bool isSmall = std::ranges::all_of(
        items, [](auto& item) { return dynamic_cast<const SimpleResourceRewardData*>(item.get()); });
    if (auto* reveal = Engine::Scenes().FindFirst<ResourceRewardPopup>(); reveal && isSmall) reveal->ShowBriefly();
}

void AchievementsPopup::AfterReveal(const AchievementsSequenceModel& model, AchievementsListItem* view) {
    isCollecting = false;
    emptyNote->SetActive(std::ranges::all_of(models, &AchievementsSequenceModel::IsFinished));
    if (!view) return;
    if (model.IsFinished())
        view->AnimateOut();
    else
        view->UnLock();
}
