#pragma once

#include "engine/flow/Sequence.h"
#include "engine/world/Object.h"

/// What a bar shows of a fighter's health. A loss leaves a pale trail that melts away, a gain fills one up, and
/// everything that matters makes the bar jump.
class HealthBarComponent : public Component {
public:
    void Init(float total) { Init(total, total); }
    void Init(float total, float value);
    /// Below 0: it rises.
    void DecreaseHealth(float by);

    /// For drawing: the surely full part of the bar, the part up to the end of the trail, how much larger it is now.
    float Full() const { return std::min(shownCurrent, shownDamage) / totalHealth; }
    float Trail() const { return std::min(std::max(shownCurrent, shownDamage) / totalHealth, 1.f); }
    float Jump() const { return jump; }

private:
    float minKoef = 0;                            // it never shows less than this part
    bool denyScale = false, denyAnimate = false;  // no jump; no trail
    float totalHealth = 100, currentHealth = 100, healthAfterDamage = 100;
    float shownCurrent = 100, shownDamage = 100, jump = 0;
    Sequence scaleSequence;
    Tween updateTween;

public:
    FIELDS(HealthBarComponent, minKoef, denyScale, denyAnimate)
};
