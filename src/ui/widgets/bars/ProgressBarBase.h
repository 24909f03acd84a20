/*
 * Keeps a bar's values and colours and redraws it when one of them changes. The setters go through
 * Change, which calls Show; starting and resizing call Show as well, so the picture follows the
 * fields.
 */
#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Text.h"
#include "ui/widgets/shapes/RndRadial.h"

/// A bar for a count and its maximum, with a label like "3/10".
class ProgressBarBase : public Component {
public:
    int MaxValue() const { return maxValue; }
    void SetMaxValue(int value) { Change(maxValue, value); }
    int CurrentValue() const { return currentValue; }
    void SetCurrentValue(int value) { Change(currentValue, value); }
    Colour StartColor() const { return startColor; }
    void SetStartColor(Colour value) { Change(startColor, value); }
    Colour EndColor() const { return endColor; }
    void SetEndColor(Colour value) { Change(endColor, value); }

    void OnStart() override { Show(); }
    // The filled part is a share of the track's width, so it must be measured again.
    void OnResize() override { Show(); }

private:
    template <class T>
    void Change(T& field, T value) {
        // The exchange returns the old value, so storing 3 over 3 skips the redraw.
        if (std::exchange(field, value) != value) Show();
    }
    void Show();

    Ref<Rectangle> baseRect, progressRect;  // the bar's track, and the filled part of it
    Ref<Text> label;
    Ref<RndLinearShadowed> gradient;
    int maxValue = 0, currentValue = 0;
    Colour startColor, endColor;

public:
    FIELDS(ProgressBarBase, baseRect, progressRect, label, gradient, maxValue, currentValue, startColor, endColor)
    CALLS(SetCurrentValue, SetMaxValue)
};
