#pragma once

#include "ui/screens/rewards/previews/BaseRewardPreview.h"
#include "ui/screens/rewards/slides/RewardSlide.h"
#include "ui/widgets/layouts/FlexibleGridLayoutGroup.h"

/// The last slide: all rewards as cards, which appear one by one.
class ResultSlide : public IRewardSlide {
public:
    void Build(const RewardList&);
    Sequence AnimateIn() override;
    void HandleClick() { OnFinish.Raise(Id); }

    Colour BackgroundColor() const override { return deepBlue; }
    Colour ForegroundColor() const override { return brightBlue; }
    void OnCreate() override { Owner().SetActive(false); }

private:
    Routine Reveal();

    std::shared_ptr<RewardPreviews> prefs;
    Ref<FlexibleGridLayoutGroup> gridContainer;
    Ref<Object> rowContainer;
    std::vector<Ref<FadeGroup>> items;

public:
    FIELDS(ResultSlide, prefs, gridContainer, rowContainer)
    CALLS(HandleClick)
};
