#pragma once

#include <functional>

#include "engine/flow/Sequence.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/effects/Particles.h"
#include "engine/ui/effects/Shine.h"

/// The pointer of a wheel of fortune: it rattles and throws sparks while the wheel is fast.
class PointerHelper : public Component {
public:
    /// Returns the wheel's speed. Set by the class that turns the wheel; without it, the pointer stands still.
    std::function<float()> wheelSpeed;

    /// 0 while the wheel is at full speed, up to 4 when it hardly moves.
    int CurrentPhase() const;
    bool IsDrilling() const { return CurrentPhase() < 2; }
    void CheckDrilling();

    void OnStart() override;
    void OnFrame() override { CheckDrilling(); }

private:
    void Rattle();
    void Settle();
    void ShineAtTap();

    Ref<Button> pointerCenter;
    Ref<Shine> pointerShine;
    bool canDrill = false;
    Ref<Particles> sparksFX;
    glm::vec3 drillingEnd{0, 0, 10};
    Sequence drilling;
    Tween punch;
    Disposables easterEggScheduled;
    bool sparks = false;

public:
    FIELDS(PointerHelper, pointerCenter, pointerShine, canDrill, sparksFX, drillingEnd)
};
