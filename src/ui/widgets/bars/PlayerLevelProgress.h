#pragma once

#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Text.h"
#include "ui/widgets/bars/DOTSequencer.h"

/// The bar of the player's progress to the next level. Its changes play one after another, so that at a new level it
/// fills up, empties and fills again.
class PlayerLevelProgress : public Component {
public:
    void SetCurrentValue(float value, bool animate);
    void AnimateTo(float value) { Queue(value, duration); }
    void ClearValue() { Queue(0, 0); }
    void SetCurrentLevel(int level) { label->SetTerm("common.level_short", {std::to_string(level)}); }

private:
    void Queue(float value, float seconds);

    Ref<Slider> progressSlider;
    Ref<Text> label;
    float duration = 0.1f;
    DOTSequencer turboSeq;

public:
    FIELDS(PlayerLevelProgress, progressSlider, label, duration)
    CALLS(AnimateTo, ClearValue, SetCurrentLevel)
};
