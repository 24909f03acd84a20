#pragma once

#include <cstdint>
#include <map>
#include "abilities/modules/DamageSupport.h"

/// Whom a zone has touched lately: nobody is touched again before his cooldown is over.
class Touched {
public:
    /// It collides, and is damaged if the run's owner fights it. `height` is that of what touches it.
    void Touch(const CollisionSupport&, const AbilityExecution&, Object&, float height);
    /// At a rate of 0 nobody is forgotten.
    void Age(float seconds, float ratePerTarget);

private:
    std::map<std::int64_t, float> ages;
};
