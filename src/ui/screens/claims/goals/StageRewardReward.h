#pragma once

#include "engine/ui/graphics/Text.h"
#include "state/currencies/CommonRewardModel.h"
#include "ui/screens/menu/LootReceiveAnimated.h"
#include "ui/screens/rewards/VisualizeClaimHelper.h"

/// What the stage reward in focus holds, over either its claim button or what it still takes.
class StageRewardReward : public Component {
public:
    using Callback = std::function<void()>;

    void Show(const std::vector<RewardElementBalanceData>&, std::function<bool()> getCanClaim,
              std::function<std::string()> getCondition);
    void SetInteractable(bool);
    void UpdateInteractable() { SetInteractable(getCanClaim()); }
    void UpdateTexts();
    /// The cards go and the chest is opened; then it calls back.
    void AnimateCollect(Callback, const CommonRewardModel&);
    void ShowCollect(Callback, const CommonRewardModel&);
    /// What is being collected, until its chest's turn has come. Whoever takes it must show that chest.
    std::optional<CommonRewardModel> TakeCollected() { return std::exchange(collected, {}); }

    void OnStart() override;

private:
    void SpawnRewards(const std::vector<RewardElementBalanceData>&);
    void InstantShow();
    void AnimateSpawnRewards();
    void AnimateClaimButton(bool canClaim);
    void AnimateCondition(bool canClaim);
    void Explode(Callback);

    std::shared_ptr<RewardPreviews> prefs;
    Ref<Object> container;
    Ref<FadeGroup> rewardCanvasGroup, claimButton, conditionLabelCanvasGroup;
    Ref<Text> conditionLabel;
    Ref<LootReceiveAnimated> lootReceive;

    SpawnedRewards spawnedRewards;
    std::optional<CommonRewardModel> collected;
    std::function<bool()> getCanClaim;
    std::function<std::string()> getCondition;
    bool hided = false;  // by a claim: from then on, rewards come in motion
    bool fadeButtonUpForbidden = false;

public:
    FIELDS(StageRewardReward, prefs, container, rewardCanvasGroup, claimButton, conditionLabel,
           conditionLabelCanvasGroup, lootReceive)
};
