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
    /// Shows the answer to a tap: a claimed reward pulses and flies to its counters; one that can't be claimed sways.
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
