#pragma once

#include "engine/flow/Tween.h"
#include "engine/world/Component.h"

/// Shows each hit on an enemy: the body flashes white and plays its "TakeDamage" animation. A boss flashes weakly,
/// since he is hit nearly all the time.
class HitEffect : public Component {
public:
    void OnStart() override;

private:
    void Show(float strength);
    float flashSeconds = 0.15f;
    Tween flash;

public:
    FIELDS(HitEffect, flashSeconds)
};
