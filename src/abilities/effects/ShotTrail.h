#pragma once

#include "abilities/effects/ShipFX.h"
#include "engine/draw/arena/IconView.h"

/// A picture that an ability adds to the hero's shots. It flickers while the shot flies,
/// and bursts where the shot ends.
class ShotTrail : public Component, public IActivatable, public IBulletControllSupport {
public:
    void OnCreate() override;
    void Activate() override;
    void Release(std::function<void()> afterAll) override;
    void OnFrame() override;

private:
    Ref<IconView> picture;
    Ref<ParticleView> wake;   // particles that the flying shot leaves behind
    Ref<ParticleView> burst;  // particles of the burst at the end, in the colours of the picture
    // The picture alternates between two poses instead of moving smoothly. So each pose is painted only once, which is
    // faster than drawing a stretched picture.
    float rate = 6;   // how often each pose is shown per second
    float sway = 0;   // rotation to each side, in degrees
    float swell = 0;  // how much wider one of the poses is; 0.16: by 16 percent

    float width = 0, age = 0;
    std::function<void()> giveBack;  // returns the view to its pool; set when the burst begins

public:
    FIELDS(ShotTrail, picture, wake, burst, rate, sway, swell)
};
