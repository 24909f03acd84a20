#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A flag or a bell that rises as long as the hero stands near it, and sinks slowly while he is away. At the top it
/// starts its ability, and falls down again. While he is away and enemies are near it, its `shine` calls him.
class RisesNearHero : public SteeredByHero {
public:
    void OnStart() override;

protected:
    std::vector<Object*> Signs() const override { return {shine.Get()}; }
    void Steer(glm::vec3 hero, float seconds) override;

private:
    Ref<Object> body;         // what rises
    Ref<Object> fill;         // on the ground, and as large as the body is high
    Ref<Object> shine;        // may be missing
    float low = 0, high = 3;  // heights of the body
    float reach = 2;          // how near the hero has to stand
    float secondsUp = 2.5f, secondsDown = 9;
    float raised = 0;  // from 0 to 1

public:
    FIELDS_WITH_BASE(RisesNearHero, SteeredByHero, body, fill, shine, low, high, reach, secondsUp, secondsDown, raised)
};
