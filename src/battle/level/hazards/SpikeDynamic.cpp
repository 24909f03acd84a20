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
    constexpr Colour hot{1, 0.45f, 0.65f};
    constexpr int flickers = 3;
    warning.Kill();
    warning = Sequence(*this);
    warning.InGameTime();
    warning.Wait(downSeconds - 0.2f * flickers);
    for (int i = 0; i < flickers; ++i)
        warning.Append(TweenTo(*plate, plate->colour, hot, 0.1f)).Append(TweenTo(*plate, plate->colour, {}, 0.1f));
}

Routine SpikeDynamic::Play() {
    constexpr float sunk = -0.6224725f;
    for (;;) {
        OnDischarge();
        co_await Lift(sunk);
        canDamage = false;
        Warn();
        co_await Seconds(downSeconds);
        canDamage = true;
        OnCharge();
        co_await Lift(0);
        co_await Seconds(2);
    }
}
