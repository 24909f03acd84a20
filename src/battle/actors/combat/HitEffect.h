#pragma once

#include "engine/flow/Tween.h"
#include "engine/world/Component.h"

struct HitEventData;

/// Shows each hit on an enemy: the body flashes white and plays its "TakeDamage" animation. A shot also knocks the body
/// back for a moment, but not the enemy himself. A boss flashes weakly and stands firm, since he is hit nearly all the
/// time.
class HitEffect : public Component {
public:
    void OnStart() override;

private:
    void Show(float strength);
    void KnockBack(const HitEventData&);
    float flashSeconds = 0.15f;
    float knock = 0.35f;   // how far a shot knocks the body back, in units
    glm::vec3 knocked{0};  // where the body is now, relative to its place
    Tween flash, knocking;

public:
    FIELDS(HitEffect, flashSeconds, knock)
};
