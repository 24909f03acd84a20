#pragma once

#include "battle/level/hazards/InteractiveObstacle.h"

class Combat;

/// A trap that snaps shut when somebody steps on it, and holds him for a moment. Half a second after anybody has
/// left the trap, it can snap again.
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
