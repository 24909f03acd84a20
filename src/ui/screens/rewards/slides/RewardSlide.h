#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/Visual.h"
#include "state/currencies/IRewardData.h"

/// One picture of the reward popup, as large as the screen.
class IRewardSlide : public Component {
public:
    Signal<int> OnFinish;  ///< with its id
    int Id = 0;

    virtual Colour BackgroundColor() const = 0;  ///< of the sky, far out
    virtual Colour ForegroundColor() const = 0;  ///< and in its middle
    virtual Sequence AnimateIn() = 0;

protected:
    static constexpr Colour deepBlue{0.008f, 0.27f, 0.73f}, brightBlue{0.08f, 0.42f, 0.98f};
};

class RewardSlideWithData : public IRewardSlide {
public:
    /// An item of another class leaves it as it is.
    virtual void Build(const IRewardData&) = 0;
};

/// The title drops in, picture and words spring up.
class BaseAnimation : public Component {
public:
    Sequence AnimateIn();
    Sequence AnimateOut() { return Sequence(*this); }

private:
    Ref<Object> titleContainer, iconContainer, infoContainer;
    Ref<FadeGroup> titleContainerCanvas;
    Sequence activeSequence;

public:
    FIELDS(BaseAnimation, titleContainer, titleContainerCanvas, iconContainer, infoContainer)
};

/// The slide of one reward: hidden until its turn, and gone at a tap. In the colours of common things, unless it says
/// otherwise.
class BaseRewardSlide : public RewardSlideWithData {
public:
    void Build(const IRewardData&) override {}
    Sequence AnimateIn() override;
    Colour BackgroundColor() const override;
    Colour ForegroundColor() const override;
    virtual void HandleOverlayClick();

    void OnCreate() override { Owner().SetActive(false); }

private:
    Ref<BaseAnimation> baseAnimation;

public:
    FIELDS(BaseRewardSlide, baseAnimation)
    CALLS(HandleOverlayClick)
};
