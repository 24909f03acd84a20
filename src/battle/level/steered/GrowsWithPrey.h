#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A plant that bites the hero's enemies, and grows with each of them who dies near it. The larger it is, the farther
/// it reaches.
class GrowsWithPrey : public SteeredByHero {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    float reach = 2.4f;  // while it is small
    float growth = 0.16f, largest = 2.4f;
    float secondsBetweenBites = 1.6f;

    float wanted = 1, size = 1;

public:
    FIELDS_WITH_BASE(GrowsWithPrey, SteeredByHero, reach, growth, largest, secondsBetweenBites)
};
