#pragma once

#include "engine/flow/Sequence.h"
#include "engine/world/Object.h"

/// The state of a health bar. A loss leaves a pale trail that shrinks, and a gain begins with a pale trail that the bar
/// fills up. A change of 1 or more makes the bar larger for a moment.
class HealthBarComponent : public Component {
public:
    void Init(float total) { Init(total, total); }
    void Init(float total, float value);
    /// Lowers the health. A negative value raises it.
    void DecreaseHealth(float by);

    /// For drawing: the part of the bar that is full, the part up to the end of the trail, and how much is added to the
    /// bar's scale for a moment after a change.
    float Full() const { return std::min(shownCurrent, shownDamage) / totalHealth; }
    float Trail() const { return std::min(std::max(shownCurrent, shownDamage) / totalHealth, 1.f); }
    float Jump() const { return jump; }

private:
    float minKoef = 0;                            // the bar never empties below this part
    bool denyScale = false, denyAnimate = false;  // switch off the momentary growth and the trail
    float totalHealth = 100, currentHealth = 100, healthAfterDamage = 100;
    float shownCurrent = 100, shownDamage = 100, jump = 0;
    Sequence scaleSequence;
    Tween updateTween;

public:
    FIELDS(HealthBarComponent, minKoef, denyScale, denyAnimate)
};
