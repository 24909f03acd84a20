#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A giant with a scythe. A half ring on the ground shows the side where the hero isn't. When he touches the giant, the
/// scythe sweeps along it from one end to the other, and mows everybody there. The first time, it does so by itself,
/// towards the nearest enemy, to show that.
class MowsFarSide : public SteeredByHero {
public:
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    bool IsReady() const;
    void Mow();

    Ref<Object> scythe;   // turns round the giant; points ahead by nature
    Ref<Object> arc;      // the half ring, which lies ahead by nature
    Ref<Object> wind;     // behind the scythe, while it sweeps
    float reach = 2.3f;   // from his middle to that of a hero who touches him
    float range = 5.2f;   // to the outer edge of the half ring
    float stroke = 3.4f;  // from his middle to the blade
    float secondsToSweep = 0.5f, secondsToRest = 2.5f;

    glm::vec3 ahead{0, 0, 1};  // the middle of the half ring
    float since = 1000;        // seconds since the scythe began to sweep
    int strokes = 0;           // of this sweep, so far

public:
    FIELDS_WITH_BASE(MowsFarSide, SteeredByHero, scythe, arc, wind, reach, range, stroke, secondsToSweep, secondsToRest)
};
