#pragma once

#include <cstdint>
#include <map>
#include "abilities/modules/DamageSupport.h"

/// The objects that a zone has touched recently. After a touch, an object is ignored until its cooldown is over.
class Touched {
public:
    /// Starts the collision's effects. If the object is an enemy of the ability's owner, also damages it. `height` is
    /// the y coordinate at which the collision effect appears.
    void Touch(const CollisionSupport&, const AbilityExecution&, Object&, float height);
    /// Must be called each frame. With a `ratePerTarget` of 0, no object is touched twice.
    void Age(float seconds, float ratePerTarget);

private:
    std::map<std::int64_t, float> ages;
};
