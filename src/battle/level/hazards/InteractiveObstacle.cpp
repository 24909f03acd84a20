/*
 * Switches a hazard on and off and publishes its state as battle events. The flag is set and the
 * event published before the derived class's hook runs, so the hook already sees the new state.
 */
#include "battle/level/hazards/InteractiveObstacle.h"

#include "core/events/BattleEvents.h"

void InteractiveObstacle::Activate() {
    isActive = true;
    BattleEvents().InteractiveObstaclePlay.Publish(*this);
    InternalOnActivate();
}

void InteractiveObstacle::Deactivate() {
    isActive = false;
    BattleEvents().InteractiveObstacleStop.Publish(*this);
    InternalOnDeactivate();
}

void InteractiveObstacle::OnCharge() {
    BattleEvents().InteractiveObstacleCharge.Publish(*this);
}

void InteractiveObstacle::OnDischarge() {
    BattleEvents().InteractiveObstacleDischarge.Publish(*this);
}

void InteractiveObstacle::OnDestroy() {
    // A hazard destroyed while active still publishes its stop event, but only if the runtime
    // exists.
    if (isActive && Runtime::IsCreated()) Deactivate();
}
