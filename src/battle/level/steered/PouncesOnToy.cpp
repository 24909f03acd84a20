/*
 * Waits until it has rested and an enemy is near the toy, then crouches, leaps and strikes where
 * it lands. `crouched`, `isLeaping` and `rested` hold the stage it is in.
 */
#include "battle/level/steered/PouncesOnToy.h"

#include "battle/level/map/EnemiesNear.h"
#include "engine/world/Object.h"

void PouncesOnToy::OnStart() {
    Needs(toy && body && mark, "a toy, a body and a mark");
    rested = secondsToRest;
}

void PouncesOnToy::Steer(glm::vec3, float seconds) {
    rested += seconds;
    if (isLeaping)
        Leap(seconds);
    else if (crouched > 0 || (rested >= secondsToRest && IsEnemyNear(toy->Position(), prey)))
        Crouch(seconds);
    mark->SetActive(isLeaping || crouched > 0);
    mark->SetPosition(goal);
}

void PouncesOnToy::Crouch(float seconds) {
    if (crouched == 0) Sound();
    crouched += seconds;
    // Both ends of the leap follow the cat and the toy up to the last frame of the crouch, then
    // stay fixed, so the toy can still be dragged away.
    start = Flat(Owner().Position());
    goal = Flat(toy->Position());
    const float side = goal.x > start.x ? -1.f : 1.f, wiggle = 0.05f * std::sin(crouched * 30);
    body->SetLocalScale({side * (1.08f + wiggle), 0.82f, 1});
    if (crouched < secondsToCrouch) return;
    crouched = 0;
    leapt = 0;
    isLeaping = true;
    body->SetLocalScale({side, 1, 1});
}

void PouncesOnToy::Leap(float seconds) {
    leapt += seconds;
    const float part = std::min(leapt / secondsToLeap, 1.f);
    Owner().SetPosition(glm::mix(start, goal, part));
    // A parabola: 0 at both ends, and the full `height` at half the way, where 4 * 0.5 * 0.5 is 1.
    body->SetLocalPosition({0, height * 4 * part * (1 - part), 0});
    if (part < 1) return;
    isLeaping = false;
    rested = 0;
    Strike(goal);
    ShakeCamera();
}

void PouncesOnToy::InternalOnDeactivate() {
    if (mark) mark->SetActive(false);
}
