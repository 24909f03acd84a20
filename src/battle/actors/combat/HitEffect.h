#pragma once

#include "engine/flow/Tween.h"
#include "engine/world/Component.h"

/// Every blow on a fighter is seen: it flashes white, and its body gives way.
class HitEffect : public Component {
public:
    void OnStart() override;

private:
    void Show();
    float flashSeconds = 0.15f;
    Tween flash;

public:
    FIELDS(HitEffect, flashSeconds)
};
