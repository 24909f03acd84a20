#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A giant cat that hunts a toy, which the hero drags behind him. It crouches when one of his enemies is near the toy,
/// then leaps on it and strikes everybody there.
class PouncesOnToy : public SteeredByHero {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    void InternalOnDeactivate() override;

private:
    void Crouch(float seconds);
    void Leap(float seconds);

    Ref<Object> toy;
    Ref<Object> body;     // turns to the toy, and rises while it leaps; its picture looks to the left by nature
    Ref<Object> mark;     // on the ground, where it will land
    float prey = 2.6f;    // how near to the toy an enemy has to be
    float height = 3.5f;  // of its leap
    float secondsToRest = 1.3f, secondsToCrouch = 0.6f, secondsToLeap = 0.5f;

    glm::vec3 start{0}, goal{0};
    float rested = 0, crouched = 0;  // seconds
    float leapt = 0;                 // seconds since it has left the ground
    bool isLeaping = false;

public:
    FIELDS_WITH_BASE(PouncesOnToy, SteeredByHero, toy, body, mark, prey, height, secondsToRest, secondsToCrouch,
                     secondsToLeap)
};
