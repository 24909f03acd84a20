#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// Shrinks under the finger, in place of a Button's own motion, and raises OnClick a moment after the release. That
/// moment is game time, so no click comes while a popup stops the game's clock. No scene of the game uses it.
class ScaleButton : public Component, public IPointerDown, public IPointerUp, public IPointerClick {
public:
    Event OnClick;

    void OnPointerDown(PointerEvent&) override { Scale(minScale, easeDown); }
    void OnPointerUp(PointerEvent&) override { Scale(1, easeUp); }
    void OnPointerClick(PointerEvent&) override { Run(ClickSoon()); }
    void OnCreate() override;
    void OnDisable() override;

private:
    void Scale(float to, Ease);
    Routine ClickSoon();

    float minScale = 0.8f, duration = 0.3f;
    Ease easeDown = Ease::Linear, easeUp = Ease::Linear;
    Tween scaling;

public:
    FIELDS(ScaleButton, minScale, duration, easeDown, easeUp, OnClick)
};
