#pragma once

#include <optional>

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// The marker of one stage reward. The selected one is larger, and has wings.
class StageRewardElement : public Component {
public:
    void SetupView(const std::string& chapterText, const std::string& stageText, bool isSelected, int modelIndex);
    void UpdateSelected(int currentSelectedModelIndex);
    /// The first call changes the marker at once, later ones with an animation.
    void SetState(bool isSelected);
    void SetStateInstant(bool isSelected);
    void SetStateAnimated(bool isSelected);

private:
    static constexpr float selectedSize = 1, notSelectedSize = 0.7f;

    Ref<Text> chapter, stage;
    Ref<Object> wings, content;
    std::optional<bool> lastState;
    std::optional<int> modelIndex;

public:
    FIELDS(StageRewardElement, chapter, stage, wings, content)
};
