#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/Visual.h"
#include "engine/ui/layout/SizeFitter.h"

/// A part of a popup that grows and fades into its place. It is seen until it is told to hide.
class SmoothAppearenceElement : public Component {
public:
    using Callback = std::function<void()>;

    float Duration() const { return defaultAnimationDuration; }
    float Height() const { return Rectangle::On(Owner()).Size().y; }

    /// From nothing to the height with which it was made.
    Tween Show(Callback done = {});
    void Hide();
    /// To `targetHeight` more than it was made with. Without a duration it takes its usual time.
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
