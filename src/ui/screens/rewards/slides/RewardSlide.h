#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/Visual.h"
#include "engine/world/Object.h"
#include "state/currencies/IRewardData.h"

/// One slide of the reward popup, as large as the screen.
class IRewardSlide : public Component {
public:
    Signal<int> OnFinish;  ///< raised with the slide's Id
    int Id = 0;

    virtual Colour BackgroundColor() const = 0;  ///< the colour of the background at its edges
    virtual Colour ForegroundColor() const = 0;  ///< the colour of the background in its middle
    virtual Sequence AnimateIn() = 0;

protected:
    static constexpr Colour deepBlue{0.008f, 0.27f, 0.73f}, brightBlue{0.08f, 0.42f, 0.98f};
};

class RewardSlideWithData : public IRewardSlide {
public:
    /// Does nothing if the item isn't of the class that this slide shows.
    virtual void Build(const IRewardData&) = 0;
};

/// The entrance of a slide: the title drops in, the picture and the text spring up.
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

/// The slide of one reward. It is hidden until its turn, and closes at a tap. By default it has the colours of common
/// gear.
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
