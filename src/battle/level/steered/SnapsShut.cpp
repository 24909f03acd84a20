/*
 * Turns two blades by opposite angles, derived from the rest that the base class keeps. The base
 * runs first in OnStart() and Steer(), then the blades follow.
 */
#include "battle/level/steered/SnapsShut.h"

#include "engine/base/Error.h"
#include "engine/world/Object.h"

void SnapsShut::OnStart() {
    if (!left || !right) throw Error("shears need a left and a right blade");
    SetOffByHero::OnStart();
    TurnBlades();
}

void SnapsShut::Steer(glm::vec3 hero, float seconds) {
    SetOffByHero::Steer(hero, seconds);
    TurnBlades();
}

void SnapsShut::TurnBlades() {
    constexpr float beginsToOpen = 0.4f;  // of their rest
    // Shut up to 0.4 of the rest; at 0.7 it is half open, so 14 of 28 degrees.
    const float open = degrees * glm::smoothstep(beginsToOpen, 1.f, Rested());
    left->SetLocalRotation(FromAngles({0, -open, 0}));
    right->SetLocalRotation(FromAngles({0, open, 0}));
}
