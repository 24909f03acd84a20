/*
 * Keeps one row of the achievements list in step with its chain. Build subscribes to the chain's
 * properties, and each change rewrites just the texts, the bar or the button that depend on it.
 * The bar is the exception: while the row is locked it ignores changes, and UnLock catches up with
 * the latest value. OnCreate leaves the row faint and small, so AnimateIn has to follow before the
 * player can see it.
 */
#include "ui/screens/claims/goals/AchievementsListItem.h"

#include <fmt/format.h>

#include "engine/flow/Sequence.h"
#include "meta/rewards/goals/AchievementsSequenceModel.h"
#include "ui/widgets/WidgetMoves.h"

constexpr float rowSeconds = 0.2f, hiddenRowScale = 0.8f;

void AchievementsListItem::OnCreate() {
    mainRect->Owner().SetLocalScale(glm::vec3(hiddenRowScale));
    mainCG->opacity = 0;
}

void AchievementsListItem::Build(Model chain, int index) {
    model = std::move(chain);
    id = index;
    // The bar starts empty, so the first value makes it grow from 0 instead of appearing at its
    // final width.
    prog->SetWidthNormalized(0);
    // Needs no call at the start, because the subscription to TargetProgress below writes the same
    // text.
    disposables += model->CurrentProgress.Subscribe([this](int) { UpdateCurrentProgress(); });
    disposables += model->TargetProgress.Subscribe([this](int) { UpdateTargetProgress(); }, true);
    // Also follows the stage: if two stages have the same target, TargetProgress doesn't report the next one.
    disposables += model->CurrentStage.Subscribe([this](int) { UpdateTargetProgress(); });
    disposables += model->ProgressFraction.Subscribe([this](float part) { UpdateProgressFilling(part); }, true);
    disposables += model->CanClaim.Subscribe([this](bool canClaim) { UpdateIsActive(canClaim); }, true);
}

void AchievementsListItem::UpdateTargetProgress() {
    UpdateProgressText();
    UpdateRewardElements();
    UpdateDescriptionElements();
}

void AchievementsListItem::UpdateProgressText() {
    progressText->SetValue(fmt::format("{}/{}", model->CurrentProgress.Value(), model->TargetProgress.Value()));
}

void AchievementsListItem::UpdateRewardElements() {
    if (model->RewardModel && model->RewardModel->HardAmount != 0)
        rewardText->SetValue(fmt::format("<sprite=Gem> {}", model->RewardModel->HardAmount));
}

void AchievementsListItem::UpdateDescriptionElements() {
    auto& view = model->ViewData();
    titleText->SetValue(view.title);
    subTitleText->SetValue(view.description);
    icon->icon = view.icon;
    icon->SetEnabled(view.icon != nullptr);
}

void AchievementsListItem::UpdateProgressFilling(float nextValue) {
    if (isLocked) return;
    // The old animation must stop, or two would set the width at once. The new one starts from the
    // width on screen: if the bar is at 0.35 on its way to 0.5 when 0.8 arrives, it goes on from
    // 0.35 to 0.8.
    currentProgressSequence.Kill();
    currentProgressSequence = TweenTo(
        *prog, [this] { return prog->GetWidthNormalized(); }, [this](float part) { prog->SetWidthNormalized(part); },
        nextValue, 0.3f);
}

void AchievementsListItem::UnLock() {
    // Has to be cleared first, as UpdateProgressFilling returns at once while the row is locked.
    isLocked = false;
    UpdateProgressFilling(model->ProgressFraction.Value());
}

void AchievementsListItem::AnimateIn() {
    OpacityTo(*mainCG, 1, rowSeconds);
    ScaleTo(mainRect->Owner(), 1, rowSeconds);
}

// Takes 0.4 seconds: 0.2 for fading and shrinking together, then 0.2 for the height. The row is
// already invisible when its height closes, and it is destroyed only after both steps.
void AchievementsListItem::AnimateOut() {
    Sequence(*this)
        .Append(OpacityTo(*mainCG, 0, rowSeconds))
        .Join(ScaleTo(mainRect->Owner(), hiddenRowScale, rowSeconds))
        .Append(ResizeTo(*mainRect, {0, 1}, rowSeconds))  // 1, since a layout takes 0 for "as high as the content"
        .Call([this] { Owner().Destroy(); });
}
