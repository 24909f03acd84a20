#pragma once

#include "abilities/effects/ShipFX.h"
#include "engine/draw/arena/IconView.h"

/// The picture that an ability adds to a shot. It flickers during the flight and bursts where the shot ends.
class ShotTrail : public Component, public IActivatable, public IBulletControllSupport {
public:
    void OnCreate() override;
    void Activate() override;
    void Release(std::function<void()> afterAll) override;
    void OnFrame() override;

private:
    Ref<IconView> picture;
    Ref<ParticleView> wake;   // particles left behind during the flight
    Ref<ParticleView> burst;  // particles of the ending, in the picture's colours
    // Alternates between two poses instead of moving smoothly: each pose is painted only once, and drawing a stretched
    // picture would take longer.
    float rate = 6;   // changes a second
    float sway = 0;   // degrees to each side
    float swell = 0;  // added width, as a part of the width

    float width = 0, age = 0;
    std::function<void()> giveBack;  // set when the burst begins

public:
    FIELDS(ShotTrail, picture, wake, burst, rate, sway, swell)
};
