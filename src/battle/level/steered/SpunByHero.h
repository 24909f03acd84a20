#pragma once

#include "battle/level/steered/TouchedByHero.h"

/// A ring that turns slowly. When the hero comes near its middle, the ring lifts off, turns fast for a moment, and
/// strikes whoever of his enemies is in it.
class SpunByHero : public TouchedByHero {
public:
    void OnStart() override;

protected:
    void GoOff(glm::vec3) override { Strike(Owner().Position()); }
    void Play(float seconds) override;

private:
    Ref<Object> ring, middle;
    Ref<Object> wind;             // around the ring, while it turns fast
    float slow = 22, fast = 600;  // degrees per second
    float secondsFast = 1.5f;
    float height = 0.9f;  // of the ring, while it turns fast

    float angle = 0;

public:
    FIELDS_WITH_BASE(SpunByHero, TouchedByHero, ring, middle, wind, slow, fast, secondsFast, height)
};
