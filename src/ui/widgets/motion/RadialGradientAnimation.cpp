/*
 * Moves a gradient's `slide` up and down around its resting value, in two ways. One component runs
 * an endless routine that awaits a new tween for each direction; the other keeps a single tween
 * that swings back and forth, and also blends colours.
 */
#include "ui/widgets/motion/RadialGradientAnimation.h"

#include "engine/base/Error.h"
#include "engine/world/Object.h"

Gradient& RadialGradientAnimation::Material() const {
    auto* mat = Owner().Find<Gradient>();
    if (!mat) throw Error("there is no Gradient to move");
    return *mat;
}

Routine RadialGradientAnimation::DoAnimate() {
    if (IsDisabled) co_return;
    // Read only once: after a stop in mid-swing `slide` is off its resting value, and reading it
    // again would shift the centre.
    if (!baseValueCached) baseValueCached = Material().slide;
    for (float side = 1;; side = -side) {
        // With a resting value of 0.5 and an `offsetKoef` of 0.2, the targets alternate between
        // 0.6 and 0.4.
        Tween breath = TweenTo(Material(), Material().slide, *baseValueCached * (1 + side * offsetKoef), duration / 2);
        co_await breath;
    }
}

void RadialGradientSequenceAnimation::OnEnable() {
    auto* mat = Owner().Find<Gradient>();
    if (!mat) return;
    if (!restingSlide) restingSlide = mat->slide;
    float slide = *restingSlide;
    breathing = TweenTo(*mat, mat->slide, slide * (1 + offsetKoef), duration / 2)
                    .From(slide * (1 - offsetKoef))
                    .Ease(Ease::InOutSine)
                    .Yoyo()
                    .BoundTo(*this);
}

void RadialGradientSequenceAnimation::SetColors(Colour nextColorA, Colour nextColorB) {
    SetColorA(nextColorA, 0.2f);
    SetColorB(nextColorB, 0.2f);
}

void RadialGradientSequenceAnimation::Switch(Tween& running, Colour Gradient::*which, Colour color, float seconds) {
    // Two tweens on one colour would both write to it, so the old one ends first. Each colour has
    // its own tween, so both can blend at the same time.
    running.Kill();
    if (auto* mat = Owner().Find<Gradient>())
        running = TweenTo(*mat, mat->*which, color, seconds).Ease(Ease::OutExpo).BoundTo(*this);
}
