#pragma once

#include "engine/flow/Curve.h"
#include "engine/flow/Routine.h"
#include "engine/flow/Tween.h"
#include "engine/world/Component.h"
#include "engine/world/Object.h"

class ParticleView;
struct HitEventData;

/// Shows each hit on a fighter: his body is squashed and stretched for a moment. An enemy also plays the
/// "TakeDamage" animation, and a shot knocks his body back, but not himself, and makes drops in the body's colour fly
/// off behind it. A boss stands firm, since he is hit nearly all the time.
class HitEffect : public Component {
public:
    void OnStart() override;
    /// Squashes the body as a hit does, to try the curves.
    void TestHit() { OnHit(); }

private:
    void OnHit();
    Routine AnimateHit();
    void KnockBack(glm::vec3 way);
    void Splash(glm::vec3 way);

    bool isEnabled = false;
    float speed = 1;  // how often the squash would fit into a second
    Ease easing = Ease::Linear;
    Curve scaleYCurve, scaleXCurve, scaleZCurve;  // added to the scale of the body, while the time goes from 0 to 1
    Ref<ParticleView> drops;

    Ref<Object> model, selectedIndicator;
    glm::vec3 initialScale{0}, initialIndicatorScale{1};  // initialScale: 0 until the first hit
    glm::vec3 knocked{0};                                 // where the body is now, relative to its place
    Tween knocking;

public:
    FIELDS(HitEffect, isEnabled, speed, easing, scaleYCurve, scaleXCurve, scaleZCurve, drops)
};
