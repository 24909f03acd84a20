#pragma once

#include "abilities/effects/ShipFX.h"

/// What an ability adds to the look of a shot. It flickers while it flies; where the shot ends, it bursts.
class ShotTrail : public Component, public IActivatable, public IBulletControllSupport {
public:
    void Activate() override;
    void Release(std::function<void()> afterAll) override;
    void OnFrame() override;

private:
    Ref<Object> picture;
    Ref<ParticleView> wake;   // left behind on its way
    Ref<ParticleView> burst;  // its pieces, in its own colours
    float swell = 0;          // the part by which the picture grows and shrinks
    float sway = 0;           // degrees to either side
    float rate = 6;           // times a second

    float age = 0;
    std::function<void()> giveBack;  // set once it bursts

public:
    FIELDS(ShotTrail, picture, wake, burst, swell, sway, rate)
};
