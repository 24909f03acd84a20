#pragma once

#include "battle/level/steered/TouchedByHero.h"

/// A giant with a scythe. A half ring on the ground shows the side where the hero isn't. When he touches the giant, the
/// scythe sweeps along it from one end to the other, and mows everybody there.
class MowsFarSide : public TouchedByHero {
public:
    void OnStart() override;

protected:
    void AimAwayFrom(glm::vec3 hero) override;
    void GoOff(glm::vec3) override { ShakeCamera(); }
    void Play(float seconds) override;
    Object* OwnSign() const override { return arc.Get(); }

private:
    Ref<Object> scythe;   // turns round the giant; points ahead by nature
    Ref<Object> arc;      // the half ring, which lies ahead by nature
    Ref<Object> wind;     // behind the scythe, while it sweeps
    float stroke = 3.4f;  // from his middle to the blade
    float secondsToSweep = 0.5f;

    glm::vec3 ahead{0, 0, 1};  // the middle of the half ring

public:
    FIELDS_WITH_BASE(MowsFarSide, TouchedByHero, scythe, arc, wind, stroke, secondsToSweep)
};
