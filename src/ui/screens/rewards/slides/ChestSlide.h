#pragma once

#include "engine/ui/effects/Timeline.h"
#include "settings/catalogue/LootBoxView.h"
#include "ui/screens/rewards/slides/RewardSlide.h"

/// The chest falls and jumps; a tap bursts it open before it does so by itself. It stays, under the slides that follow.
class ChestSlide : public IRewardSlide {
public:
    /// Whether there is such a box.
    bool Build(const std::string& id, Object& lootBoxContainer);
    Sequence AnimateIn() override;
    Sequence AnimateOpen();
    /// It gives up the next reward.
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
