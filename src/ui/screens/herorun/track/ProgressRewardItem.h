#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "meta/events/HeroRunRewardModel.h"

/// A reward of the hero run's track: locked, waiting to be tapped, or taken.
class ProgressRewardItem : public Component {
public:
    Signal<const HeroRunRewardModel&> OnPress;

    void Build(const HeroRunRewardModel&);
    void UpdateView();
    /// Answers a tap: it jumps and pays out, or shakes its head.
    void ShowClaim(bool isClaimed);

    void OnCreate() override;

private:
    Ref<Object> lockIcon, checkIcon, readySign, face;
    Ref<Image> rewardIcon;
    Ref<FadeGroup> backgroundCanvasGroup, iconCanvasGroup;
    Ref<Text> countText;

    HeroRunRewardModel model;

public:
    FIELDS(ProgressRewardItem, lockIcon, checkIcon, readySign, face, rewardIcon, backgroundCanvasGroup, iconCanvasGroup,
           countText)
};
