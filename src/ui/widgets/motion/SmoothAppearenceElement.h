#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/Visual.h"
#include "engine/ui/layout/SizeFitter.h"

/// A part of a popup that grows to its height and fades in. At first it is visible, so call Hide before Show.
class SmoothAppearenceElement : public Component {
public:
    using Callback = std::function<void()>;

    float Duration() const { return defaultAnimationDuration; }
    float Height() const { return Rectangle::On(Owner()).Size().y; }

    /// Grows from 0 to the height that it had when it was created.
    Tween Show(Callback done = {});
    void Hide();
    /// Grows to the height that it had when it was created, plus `targetHeight`. With a duration of 0 it takes
    /// `defaultAnimationDuration`.
    Tween Expand(float targetHeight, bool fromCurrentHeight, bool withAlpha, Callback done = {}, float duration = 0);

    void SetAlpha(float);
    void SetHeight(float);
    void SetHeight(float start, float target, float fraction) {
        SetHeight(start + (target - start) * glm::clamp(fraction, 0.f, 1.f));
    }

    void OnCreate() override;

private:
    void Appear() { Show(); }
    Tween Animate(float seconds, std::function<void(float)> step, Callback done);

    std::vector<Ref<Graphic>> Graphics;
    std::vector<Ref<FadeGroup>> CanvasGroups;
    float defaultAnimationDuration = 0.5f;
    Ref<SizeFitter> contentSizeFitter;
    bool lastVerticalFitMode = false;
    float activeHeight = 0, currentAlpha = 1;

public:
    FIELDS(SmoothAppearenceElement, Graphics, CanvasGroups, defaultAnimationDuration)
    CALLS(Appear, Hide)
};
