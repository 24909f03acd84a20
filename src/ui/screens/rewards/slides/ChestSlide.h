#pragma once

#include "engine/ui/effects/Timeline.h"
#include "settings/catalogue/LootBoxView.h"
#include "ui/screens/rewards/slides/RewardSlide.h"

/// The slide of the chest, which falls, jumps, and opens by itself or earlier at a tap. The chest stays visible below
/// the slides that follow.
class ChestSlide : public IRewardSlide {
public:
    /// Returns false if there is no chest of this id.
    bool Build(const std::string& id, Object& lootBoxContainer);
    Sequence AnimateIn() override;
    Sequence AnimateOpen();
    /// Plays the chest's animation for the next reward.
    void PlayRewardAnimation() { animator->PlayClip(View().rewardTimelineAsset); }
    void HandleOverlayClick();

    Colour BackgroundColor() const override { return View().startGradientColor; }
    Colour ForegroundColor() const override { return View().endGradientColor; }

    FIELDS(ChestSlide)
    CALLS(HandleOverlayClick)

private:
    const LootBoxView& View() const;

    std::string lootBoxId;
    Ref<Object> lootBoxContainer;
    Ref<Timeline> animator;
    bool isOpened = false;
    Sequence activeSequence;
};
