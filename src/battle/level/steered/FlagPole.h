#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A flag that rises as long as the hero stands at its pole, and sinks slowly while he is away. At the top it starts
/// its ability, and falls down again. The first time, it rises by itself, to show that.
class FlagPole : public SteeredByHero {
protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    Ref<Object> flag;
    Ref<Object> fill;         // on the ground, and as large as the flag is high
    float low = 0, high = 3;  // heights of the flag
    float reach = 2;
    float secondsUp = 2.5f, secondsDown = 9;
    float raised = 0;  // from 0 to 1

public:
    FIELDS_WITH_BASE(FlagPole, SteeredByHero, flag, fill, low, high, reach, secondsUp, secondsDown, raised)
};
