/*
 * Shows the contents of the selected stage reward and plays its claim. Show stores two functions,
 * one telling whether the reward can be claimed and one giving the condition's text, and they are
 * asked again whenever the view needs an answer. ShowCollect then disables the button, shakes the
 * cards away, fades them out and reveals the chest, whose callback leads the owner to the next
 * Show. The reward waits in collected during this time, so that it can be taken over if the popup
 * closes early.
 */
#include "ui/screens/claims/goals/StageRewardReward.h"

#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "engine/ui/controls/Button.h"
#include "state/currencies/CommonRewardModel.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/widgets/WidgetMoves.h"

constexpr float rewardSeconds = 0.2f;

static Tween PulseTween(Object& object) {
    return PunchScale(object, glm::vec3(0.1f), rewardSeconds).Ease(Ease::InCirc);
}

void StageRewardReward::OnStart() {
    disposables += Engine::Terms().languageChanged.Subscribe([this] { UpdateTexts(); });
}

void StageRewardReward::UpdateTexts() {
    // The language can change before the first Show, when there is no function to ask yet.
    if (getCondition) conditionLabel->SetValue(getCondition());
}

void StageRewardReward::SetInteractable(bool state) {
    claimButton->Owner().Find<Button>()->interactable = state;
    claimButton->hits = state;
}

// ---- showing the reward

void StageRewardReward::Show(const std::vector<RewardElementBalanceData>& elements, std::function<bool()> canClaim,
                             std::function<std::string()> condition) {
    // Both functions must be stored first, as the steps below call them.
    getCanClaim = std::move(canClaim);
    getCondition = std::move(condition);
    UpdateTexts();
    SpawnRewards(elements);
    if (hided)
        AnimateSpawnRewards();
    else
        InstantShow();
    UpdateInteractable();
}

void StageRewardReward::SpawnRewards(const std::vector<RewardElementBalanceData>& elements) {
    // A fade still running on the group would go on changing the opacity of the new cards.
    Engine::Tweens().Kill(*rewardCanvasGroup);
    SpawnPreviews(spawnedRewards, elements, *prefs, *container);
}

void StageRewardReward::InstantShow() {
    bool canClaim = getCanClaim();
    conditionLabelCanvasGroup->opacity = canClaim ? 0 : 1;
    // Earlier animations are brought to their end before the opacity is set, so they can't
    // overwrite it, and a new pulse doesn't start in the middle of an old one.
    Engine::Tweens().Complete(*claimButton);
    Engine::Tweens().Complete(claimButton->Owner());
    claimButton->opacity = canClaim ? 1 : 0;
    if (canClaim) PulseTween(claimButton->Owner());
}

// The button and the condition fade at once, beside the sequence. The sequence brings in the cards
// together, pulses them one by one and then scales the button. With three cards that takes 0.2 + 3
// × 0.2 + 0.2 = 1 second.
void StageRewardReward::AnimateSpawnRewards() {
    AnimateClaimButton(getCanClaim());
    AnimateCondition(getCanClaim());
    Sequence coming(*this);
    coming.Append(OpacityTo(*rewardCanvasGroup, 1, rewardSeconds)).Join(ScaleTo(*container, 1, rewardSeconds));
    for (auto& [reward, preview] : spawnedRewards) coming.Append(PulseTween(preview->Owner()));
    coming.Append(ScaleTo(claimButton->Owner(), 1, rewardSeconds).Ease(Ease::InCirc)).Ease(Ease::InCirc);
}

void StageRewardReward::AnimateClaimButton(bool canClaim) {
    // A fade in gives way to a fade that is still running. A fade out always goes through and
    // replaces the running one.
    if (canClaim && fadeButtonUpForbidden) return;
    fadeButtonUpForbidden = true;
    Engine::Tweens().Kill(*claimButton);
    OpacityTo(*claimButton, canClaim ? 1 : 0, rewardSeconds).Ease(Ease::InCirc).BoundTo(*this).OnComplete([this] {
        fadeButtonUpForbidden = false;
    });
}

void StageRewardReward::AnimateCondition(bool canClaim) {
    OpacityTo(*conditionLabelCanvasGroup, canClaim ? 0 : 1, rewardSeconds).Ease(Ease::InCirc);
}

// ---- collecting the reward

void StageRewardReward::ShowCollect(Callback callback, const CommonRewardModel& bundle) {
    SetInteractable(false);
    AnimateCollect(std::move(callback), bundle);
}

void StageRewardReward::AnimateCollect(Callback callback, const CommonRewardModel& bundle) {
    // Stored before the animation starts, so that TakeCollected can hand it over at any moment
    // until the chest opens.
    collected = bundle;
    AnimateClaimButton(false);
    VisualizeClaimHelper::ShakeAway(spawnedRewards, lootReceive.Get(), &Owner(), *this,
                                    [this, callback] { Explode(callback); });
}

void StageRewardReward::Explode(Callback callback) {
    Haptic::Hap(HapticTypes::Success);
    OpacityTo(*rewardCanvasGroup, 0, 0.3f).BoundTo(*this).OnComplete([this, callback] {
        hided = true;
        // Taking the reward empties collected. If it was taken before, the chest isn't opened a
        // second time and the callback isn't called.
        if (auto bundle = TakeCollected()) VisualizeClaimHelper::RevealChest(*bundle, callback);
    });
}
