#pragma once

#include "battle/level/hazards/InteractiveObstacle.h"
#include "engine/flow/Sequence.h"
#include "engine/world/Object.h"

/// Spikes that rise and sink. They do damage from the moment they begin to rise until they have sunk completely.
class SpikeDynamic : public InteractiveObstacle, public ObstaclesDamageSupport {
public:
    bool CanDamage() const override { return canDamage; }

protected:
    void InternalOnActivate() override;
    void InternalOnDeactivate() override;

private:
    Routine Play();
    Tween Lift(float height);
    void Warn();

    Ref<Object> child;
    bool canDamage = false;
    Tween lifting;
    Sequence warning;

public:
    FIELDS(SpikeDynamic, child)
};
