#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Template.h"
#include "ui/screens/rewards/slides/RewardSlide.h"
#include "ui/widgets/bars/ProgressBarBase.h"
#include "ui/widgets/shapes/RadialRect.h"

/// The slide of a hero's parts: they scatter, then fly into the bar that shows the progress to the hero's next rank.
class PartRewardSlide : public BaseRewardSlide {
public:
    void Build(const IRewardData&) override;
    Sequence AnimateIn() override;
    void HandleOverlayClick() override;
    void TerminateSlide();

    Colour BackgroundColor() const override { return bgColor; }
    Colour ForegroundColor() const override { return fgColor; }
    void OnDestroy() override { lastSlideId = -1; }

private:
    Routine FlyPieces();
    void Scatter(int index);
    void Gather();

    static constexpr Colour bgColor{67 / 255.f, 38 / 255.f, 160 / 255.f}, fgColor{212 / 255.f, 103 / 255.f, 1};
    // -1 until a popup shows its first slide of this kind, which has a sound of its own.
    static inline int lastSlideId = -1;

    Ref<Object> characterProgressRect, partsContainer, upgradeAvailableLabel;
    std::shared_ptr<Template> prefPartIcon;
    Ref<Text> nameText, countText;
    Ref<Image> preview;
    Ref<ProgressBarBase> progressBar;
    Ref<RadialRect> heroBackground;

    int value = 0, held = 0;  // the parts in this reward, and all that the player has, including these
    bool canRise = false;
    Sequence activeSequence;
    std::vector<Ref<Object>> parts;

public:
    FIELDS_WITH_BASE(PartRewardSlide, BaseRewardSlide, characterProgressRect, prefPartIcon, partsContainer,
                     upgradeAvailableLabel, nameText, countText, preview, progressBar, heroBackground)
};
