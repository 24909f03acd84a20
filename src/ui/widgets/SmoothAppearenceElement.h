/*
 * Grows an element by raising its opacity and height together from 0 to full. OnCreate measures
 * the height and hides the element until Show is called.
 */
#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Visual.h"

/// A part of a popup that grows into its place.
class SmoothAppearenceElement : public Component {
public:
    float Duration() const { return defaultAnimationDuration; }
    Tween Show() {
        return TweenBetween(*this, 0.f, 1, defaultAnimationDuration, [this](float part) { Set(part); });
    }
    void Hide() { Set(0); }

    void OnCreate() override {
        // Must be read before Hide, which sets the height to 0.
        activeHeight = Rectangle::On(Owner()).Size().y;
        Hide();
    }

private:
    void Set(float part) {
        group->opacity = part;
        // Axis 1 is the height: a part of 0.5 turns 200 into 100.
        Rectangle::On(Owner()).SetLength(1, activeHeight * part);
    }
    Ref<FadeGroup> group;
    float defaultAnimationDuration = 0.3f, activeHeight = 0;

public:
    FIELDS(SmoothAppearenceElement, group, defaultAnimationDuration)
};
