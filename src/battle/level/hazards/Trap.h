#pragma once

#include "battle/level/hazards/InteractiveObstacle.h"

class Combat;

/// A trap that snaps shut on whoever steps into it, and holds him for a moment. It is armed again soon after something
/// has left it.
class Trap : public InteractiveObstacle, public ObstaclesDamageSupport {
public:
    bool CanDamage() const override { return canDamage; }

    void OnStart() override;
    void OnTriggerExit(Object&) override { Run(Rearm()); }

    FIELDS(Trap)

protected:
    void InternalOnActivate() override {}
    void InternalOnDeactivate() override {}

private:
    Routine Snap(Ref<Combat> victim);
    Routine Rearm();
    void SetClosed(bool);

    bool canDamage = true;
};
