/*
 * Raises and sinks spikes in an endless loop while the hazard is active. Play() sets the order:
 * sink, become harmless, warn, wait, become harmful, rise, wait. The movement and the warning are
 * kept in fields, because deactivation has to stop them as well as the loop.
 */
#include "battle/level/hazards/SpikeDynamic.h"

#include "engine/base/Log.h"
#include "engine/draw/arena/IconView.h"
#include "engine/flow/Moves.h"

constexpr float downSeconds = 2;

void SpikeDynamic::InternalOnActivate() {
    InternalOnDeactivate();
    if (!child) return Log::Error(Describe() + " has no spikes to move");
    Run(Play());
}

void SpikeDynamic::InternalOnDeactivate() {
    EndRoutines();
    lifting.Kill();
    warning.Kill();
}

/// Moves the spikes in game time, so that they stand still while the game is paused.
Tween SpikeDynamic::Lift(float height) {
    glm::vec3 place = child->Local().position;
    return lifting = MoveLocalTo(*child, {place.x, height, place.z}, 0.3f).InGameTime();
}

/// Lets the plate flicker shortly before the spikes rise.
void SpikeDynamic::Warn() {
    auto* plate = Owner().Find<IconView>();
    if (!plate) return;
    constexpr int flickers = 3;
    constexpr float seconds = 0.1f;
    warning.Kill();
    warning = Sequence(*this);
    warning.InGameTime();
    // The wait is 2 - 2 * 0.1 * 3 = 1.4 seconds. The three flickers fill the other 0.6, so the
    // last one ends as the spikes begin to rise.
    warning.Wait(downSeconds - 2 * seconds * flickers);
    for (int i = 0; i < flickers; ++i)
        warning.Append(TweenTo(*plate, plate->flash, 0.45f, seconds))
            .Append(TweenTo(*plate, plate->flash, 0.f, seconds));
}

Routine SpikeDynamic::Play() {
    constexpr float sunk = -0.6224725f;
    for (;;) {
        OnDischarge();
        co_await Lift(sunk);
        canDamage = false;
        Warn();
        co_await Seconds(downSeconds);
        // Set before the rise, so spikes on their way up already hurt.
        canDamage = true;
        OnCharge();
        co_await Lift(0);
        co_await Seconds(2);
    }
}
