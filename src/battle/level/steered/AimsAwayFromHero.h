#pragma once

#include "battle/level/steered/TouchedByHero.h"

/// A great thing whose aim, a broad way on the ground, always points away from the hero. When he touches the thing, its
/// ability starts in that direction. So he runs round it until most of his enemies stand in the way.
class AimsAwayFromHero : public TouchedByHero {
public:
    void OnStart() override;

protected:
    void AimAwayFrom(glm::vec3 hero) override;
    bool WouldHit() const override;
    void GoOff(glm::vec3) override;
    void Play(float seconds) override;

private:
    Ref<Object> aim;   // turns round the thing; points ahead by nature
    Ref<Object> way;   // shown in `aim` while it has rested
    Ref<Object> fire;  // shown in `aim` for a moment after it has gone off
    float length = 8, width = 3.6f;
    float secondsOfFire = 0.8f;

    glm::vec3 ahead{0, 0, 1};

public:
    FIELDS_WITH_BASE(AimsAwayFromHero, TouchedByHero, aim, way, fire, length, width, secondsOfFire)
};
