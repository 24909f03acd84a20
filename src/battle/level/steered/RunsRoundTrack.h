#pragma once

#include "battle/level/steered/TouchedByHero.h"

/// Giant toy trains on a round track. When the hero bumps into one of their cars, they race round the track, and run
/// over everybody on the rails. At other times they roll slowly, and nobody walks through them.
class RunsRoundTrack : public TouchedByHero {
public:
    void OnStart() override;

protected:
    glm::vec3 Handle() const override { return Flat(cars->Children().front()->Position()); }
    bool IsTouchedBy(glm::vec3 hero) const override { return TouchedChild(*cars, hero).has_value(); }
    void GoOff(glm::vec3) override { ShakeCamera(); }
    void Play(float seconds) override;

private:
    Ref<Object> cars;  // its children; they turn about the middle of the track, and the first one calls the hero
    Ref<Object> wind;  // shown while they race
    float slow = 12, fast = 300;  // degrees per second
    float secondsFast = 2.6f;
    float width = 1.4f;  // from the middle of a car to whom it runs over

    float angle = 0;

public:
    FIELDS_WITH_BASE(RunsRoundTrack, TouchedByHero, cars, wind, slow, fast, secondsFast, width)
};
