/*
 * Drives height and opacity from one tween that runs from 0 to 1. Show goes through Expand, which
 * builds the step function, to Animate, which runs it and looks after the SizeFitter. The fitter
 * would fight over the height, so it is on only during an animation, with its height fitting
 * switched off.
 */
#include "ui/widgets/motion/SmoothAppearenceElement.h"

#include <algorithm>

void SmoothAppearenceElement::OnCreate() {
    contentSizeFitter = Owner().Find<SizeFitter>();
    lastVerticalFitMode = contentSizeFitter && contentSizeFitter->height;
    // The full height is taken here, before Hide shrinks the element, and later animations aim at
    // it.
    activeHeight = Height();
}

Tween SmoothAppearenceElement::Show(Callback done) {
    return Expand(0, false, true, std::move(done));
}

void SmoothAppearenceElement::Hide() {
    if (contentSizeFitter) contentSizeFitter->SetEnabled(false);
    SetHeight(0);
    SetAlpha(0);
}

Tween SmoothAppearenceElement::Expand(float targetHeight, bool fromCurrentHeight, bool withAlpha, Callback done,
                                      float duration) {
    auto step = [=, this](float fraction) {
        // `targetHeight` is an addition: with an `activeHeight` of 300, a value of 50 ends at 350
        // and Show's 0 at 300.
        SetHeight(fromCurrentHeight ? Height() : 0, targetHeight + activeHeight, fraction);
        if (withAlpha) SetAlpha(fraction);
    };
    return Animate(duration != 0 ? duration : defaultAnimationDuration, step, std::move(done));
}

/// While the height is animated, the SizeFitter sets only the width.
Tween SmoothAppearenceElement::Animate(float seconds, std::function<void(float)> step, Callback done) {
    if (contentSizeFitter) {
        // Switched off before the fitter is enabled, so that it doesn't set the height even once.
        contentSizeFitter->height = false;
        contentSizeFitter->SetEnabled(true);
    }
    return TweenBetween(*this, 0.f, 1, seconds, std::move(step)).OnComplete([this, done = std::move(done)] {
        if (contentSizeFitter) {
            contentSizeFitter->SetEnabled(false);
            contentSizeFitter->height = lastVerticalFitMode;
        }
        // Comes last, so that a callback which starts another animation doesn't have its fitter
        // settings undone by the lines above.
        if (done) done();
    });
}

void SmoothAppearenceElement::SetAlpha(float alpha) {
    currentAlpha = alpha;
    for (auto& graphic : Graphics)
        if (graphic) graphic->colour.a = currentAlpha;
    for (auto& group : CanvasGroups)
        if (group) group->opacity = currentAlpha;
}

void SmoothAppearenceElement::SetHeight(float height) {
    const float nextToNothing = 0.001f;  // not 0, which a layout takes for "as high as the content"
    Rectangle::On(Owner()).SetLength(1, std::max(height, nextToNothing));
}
