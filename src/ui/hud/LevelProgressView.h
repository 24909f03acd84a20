#pragma once

#include <optional>

#include "battle/level/modes/LevelProgressModel.h"
#include "engine/flow/Tween.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

/// A progress bar that shows how many of the level's sections are cleared. It is hidden during a boss fight, since the
/// boss's health bar has its place.
class LevelProgressView : public Component {
public:
    /// Sets the bar's opacity. During a boss fight the bar stays hidden, and gets this opacity afterwards.
    void SetAlpha(float);
    void OnStart() override;

private:
    void OnMapLoaded();
    void UpdateVisual();
    void MoveTo(float part);
    void SetSlider(float part);
    void ScaleHangle();
    void SetLayout(bool hasBoss);
    void Show(bool);

    Ref<Image> healthBar;
    Ref<Rectangle> handleRect;
    Ref<FadeGroup> canvasGroup;
    Ref<Object> bossPointer;
    Ref<Text> levelName, sectionNumbers;
    std::optional<LevelProgressModel> model;
    float sliderValue = 0, wantedAlpha = 1;
    bool canShowBar = true;
    Tween moving, filling;

public:
    FIELDS(LevelProgressView, healthBar, handleRect, canvasGroup, bossPointer, levelName, sectionNumbers)
};
