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

/// Shortly before the spikes rise, their plate flickers and their tips twitch out of it.
void SpikeDynamic::Warn() {
    constexpr int twitches = 3;
    constexpr float seconds = 0.1f;  // in which the tips come up, or go back down
    const glm::vec3 place = child->Local().position, tips{place.x, place.y + 0.35f, place.z};
    auto* plate = Owner().Find<IconView>();
    warning.Kill();
    warning = Sequence(*this);
    warning.InGameTime();
    warning.Wait(downSeconds - seconds * (2 * twitches + 1));
    for (int i = 0; i < twitches; ++i) {
        warning.Append(MoveLocalTo(*child, tips, seconds));
        if (plate) warning.Join(TweenTo(*plate, plate->flash, 0.45f, seconds));
        warning.Append(MoveLocalTo(*child, place, seconds));
        if (plate) warning.Join(TweenTo(*plate, plate->flash, 0.f, seconds));
    }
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
