#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "meta/events/HeroRunRewardModel.h"

/// A reward on the hero run's bar: locked, ready to be claimed, or claimed.
class ProgressRewardItem : public Component {
public:
    Signal<const HeroRunRewardModel&> OnPress;

    void Build(const HeroRunRewardModel&);
    void UpdateView();
    /// Shows the answer to a tap: the reward jumps and flies to its counters or, if it wasn't claimed, shakes.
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
