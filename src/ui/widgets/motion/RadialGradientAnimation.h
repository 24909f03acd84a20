#pragma once

#include "engine/flow/Strand.h"
#include "engine/flow/Tween.h"
#include "engine/ui/effects/Gradient.h"

/// Runs one routine for as long as the component is enabled.
class CoroutineAnimator : public Component {
public:
    void OnEnable() override { animator = Run(DoAnimate()); }
    void OnDisable() override {
        if (auto running = std::exchange(animator, nullptr)) running->Dispose();
    }

protected:
    virtual Routine DoAnimate() = 0;

private:
    RoutineHandle animator;
};

/// Lets the Gradient of its object slowly grow and shrink.
class RadialGradientAnimation : public CoroutineAnimator {
public:
    bool IsDisabled = false;
    float offsetKoef = 0.2f, duration = 8;

    void SetColorA(Colour color) { Material().colorA = color; }
    void SetColorB(Colour color) { Material().colorB = color; }

    FIELDS(RadialGradientAnimation, IsDisabled, offsetKoef, duration)
    CALLS(SetColorA, SetColorB)

protected:
    Routine DoAnimate() override;

private:
    Gradient& Material() const;
    std::optional<float> baseValueCached;
};

/// Like RadialGradientAnimation, but the gradient slows down before it turns back, and new colours are blended in.
class RadialGradientSequenceAnimation : public Component {
public:
    float offsetKoef = 0.2f, duration = 8;

    void SetColorA(Colour color, float switchDuration) {
        Switch(switchSequenceA, &Gradient::colorA, color, switchDuration);
    }
    void SetColorB(Colour color, float switchDuration) {
        Switch(switchSequenceB, &Gradient::colorB, color, switchDuration);
    }
    void SetColors(Colour nextColorA, Colour nextColorB);

    void OnEnable() override;
    void OnDisable() override { breathing.Kill(); }

    FIELDS(RadialGradientSequenceAnimation, offsetKoef, duration)

private:
    void Switch(Tween& running, Colour Gradient::*which, Colour, float seconds);
    std::optional<float> restingSlide;
    Tween breathing, switchSequenceA, switchSequenceB;
};
