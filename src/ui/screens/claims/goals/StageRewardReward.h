#pragma once

#include "engine/ui/graphics/Text.h"
#include "state/currencies/CommonRewardModel.h"
#include "ui/screens/menu/LootReceiveAnimated.h"
#include "ui/screens/rewards/VisualizeClaimHelper.h"

/// Shows what the selected stage reward contains, above its claim button or the condition that is still to be met.
class StageRewardReward : public Component {
public:
    using Callback = std::function<void()>;

    void Show(const std::vector<RewardElementBalanceData>&, std::function<bool()> getCanClaim,
              std::function<std::string()> getCondition);
    void SetInteractable(bool);
    void UpdateInteractable() { SetInteractable(getCanClaim()); }
    void UpdateTexts();
    /// Animates the cards away, opens the chest, and then calls `callback`.
    void AnimateCollect(Callback, const CommonRewardModel&);
    void ShowCollect(Callback, const CommonRewardModel&);
    /// Returns the reward that is being collected, if its chest hasn't been opened yet. The caller has to open it
    /// instead.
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
    bool hided = false;  // true from the first claim on: new rewards then appear with an animation
    bool fadeButtonUpForbidden = false;

public:
    FIELDS(StageRewardReward, prefs, container, rewardCanvasGroup, claimButton, conditionLabel,
           conditionLabelCanvasGroup, lootReceive)
};
