#include "battle/level/hazards/SpikeDynamic.h"

#include "engine/base/Log.h"
#include "engine/flow/Moves.h"

void SpikeDynamic::InternalOnActivate() {
    InternalOnDeactivate();
    if (!child) return Log::Error(Describe() + " has no spikes to move");
    Run(Play());
}

void SpikeDynamic::InternalOnDeactivate() {
    EndRoutines();
    lifting.Kill();
}

/// On the game's clock: a pause holds them where they are.
Tween SpikeDynamic::Lift(float height) {
    glm::vec3 place = child->Local().position;
    return lifting = MoveLocalTo(*child, {place.x, height, place.z}, 0.3f).InGameTime();
}

Routine SpikeDynamic::Play() {
    constexpr float sunk = -0.6224725f;
    for (;;) {
        OnDischarge();
        co_await Lift(sunk);
        canDamage = false;
        co_await Seconds(2);
        canDamage = true;
        OnCharge();
        co_await Lift(0);
        co_await Seconds(2);
    }
}
