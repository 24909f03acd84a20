#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/widgets/shapes/FlatRadialRect.h"

class AchievementsSequenceModel;

/// One chain in the list of achievements: the current goal, the player's progress, and the reward.
class AchievementsListItem : public Component {
public:
    using Model = std::shared_ptr<AchievementsSequenceModel>;
    Signal<Model, int> OnCollect;

    void Build(Model, int id);
    void AnimateIn();
    /// Fades the row out, closes the gap, and destroys the row.
    void AnimateOut();
    /// Between Lock() and UnLock() the progress bar stands still: the popup is showing the claimed reward, but the
    /// chain already has its next goal.
    void Lock() { isLocked = true; }
    void UnLock();
    void HandleCollectAchievement() { OnCollect.Raise(model, id); }

    void OnCreate() override;

private:
    void UpdateCurrentProgress() { UpdateProgressText(); }
    void UpdateTargetProgress();
    void UpdateProgressText();
    void UpdateRewardElements();
    void UpdateDescriptionElements();
    void UpdateProgressFilling(float nextValue);
    void UpdateIsActive(bool canClaim) { collectBtn->SetActive(canClaim); }

    Ref<Object> collectBtn;
    Ref<Image> icon;
    Ref<Text> titleText, subTitleText, rewardText, progressText;
    Ref<Rectangle> mainRect;
    Ref<FadeGroup> mainCG;
    Ref<ProgressFilling> prog;

    Model model;
    int id = 0;
    Tween currentProgressSequence;
    bool isLocked = false;

public:
    FIELDS(AchievementsListItem, collectBtn, icon, titleText, subTitleText, rewardText, progressText, mainRect, mainCG,
           prog)
    CALLS(HandleCollectAchievement)
};
