#pragma once

#include <cstdint>
#include <map>
#include "abilities/modules/DamageSupport.h"

/// The objects that a zone has touched recently. None is touched again before its cooldown is over.
class Touched {
public:
    /// Applies the collision, and the damage if the object is an enemy of the run's owner. `height` is that of the
    /// effect.
    void Touch(const CollisionSupport&, const AbilityExecution&, Object&, float height);
    /// At a rate of 0, no object is touched again.
    void Age(float seconds, float ratePerTarget);

private:
    std::map<std::int64_t, float> ages;
};
