#pragma once

#include "battle/level/steered/SetOffByHero.h"

/// Giant shears. When the hero sets them off, they snap shut at once on everybody between their blades, and open again
/// while they rest.
class SnapsShut : public SetOffByHero {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    void TurnBlades();

    Ref<Object> left, right;  // the blades, which turn around the same point
    float degrees = 28;       // by which each is turned to its side while they are open

public:
    FIELDS_WITH_BASE(SnapsShut, SetOffByHero, left, right, degrees)
};
