#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A giant bow or a mustard bottle that always points away from the hero. As soon as an enemy is on its far side, it is
/// drawn or takes a deep breath, and then starts its ability in that direction. So the hero chooses by where he stands
/// whom it hits.
class BlowsAwayFromHero : public SteeredByHero {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    Ref<Object> body;     // swells while it takes its breath
    Ref<Object> pointer;  // lies on the ground, and shows where it will blow
    float reach = 9;      // of its breath
    float secondsToInhale = 0.9f, secondsToRest = 2.2f;

    float breath = 0;  // from 0 to 1
    float rested = 0;  // seconds since it blew

public:
    FIELDS_WITH_BASE(BlowsAwayFromHero, SteeredByHero, body, pointer, reach, secondsToInhale, secondsToRest)
};
