#pragma once

#include "abilities/effects/ShipFX.h"
#include "engine/draw/arena/IconView.h"

/// What an ability adds to the look of a shot. It flickers while it flies; where the shot ends, it bursts.
class ShotTrail : public Component, public IActivatable, public IBulletControllSupport {
public:
    void OnCreate() override;
    void Activate() override;
    void Release(std::function<void()> afterAll) override;
    void OnFrame() override;

private:
    Ref<IconView> picture;
    Ref<ParticleView> wake;   // left behind on its way
    Ref<ParticleView> burst;  // its pieces, in its own colours
    // Two poses in turn, and not all between them: each is painted once, and a stretched picture takes longer to draw.
    float rate = 6;   // times a second
    float sway = 0;   // degrees to either side
    float swell = 0;  // by so much of its width

    float width = 0, age = 0;
    std::function<void()> giveBack;  // set once it bursts

public:
    FIELDS(ShotTrail, picture, wake, burst, rate, sway, swell)
};
