#pragma once

#include "engine/flow/Tween.h"
#include "engine/world/Component.h"

class ParticleView;
struct HitEventData;

/// Shows each hit on an enemy: the body flashes white and plays its "TakeDamage" animation. A shot also knocks the body
/// back for a moment, but not the enemy himself, and makes drops in the body's colour fly off behind it. A boss flashes
/// weakly and stands firm, since he is hit nearly all the time.
class HitEffect : public Component {
public:
    void OnStart() override;

private:
    void Show(float strength);
    void KnockBack(glm::vec3 way);
    void Splash(glm::vec3 way);
    float flashSeconds = 0.15f;
    float knock = 0.45f;  // how far a shot knocks the body back, in units
    Ref<ParticleView> drops;
    glm::vec3 knocked{0};  // where the body is now, relative to its place
    Tween flash, knocking;

public:
    FIELDS(HitEffect, flashSeconds, knock, drops)
};
