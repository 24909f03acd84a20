#pragma once

#include "engine/draw/ColourGradient.h"
#include "engine/ui/effects/Gradient.h"
#include "engine/ui/effects/Particles.h"
#include "engine/ui/graphics/Image.h"

class WorldItemView;

/// Everything behind the planet: a world's colours and clouds, or the embers and the ring of hard mode.
class WorldSky : public Component {
public:
    float backgroundChangeDuration = 1;
    Ref<Gradient> background, circleBackground;

    void Paint(const WorldItemView&, bool isHard, bool animated);
    void ShowWeather(bool isHard, bool animated);
    /// Speeds the clouds up for a moment.
    void SpeedUpClouds();

private:
    void ShowRing(bool animated);

    std::vector<Ref<Particles>> cloudsParticles, blackCloudsParticles;
    Ref<Particles> embersParticle, embersTransitionParticle;
    Ref<FadeGroup> ringFx;
    Ref<Image> cloudBank;
    Colour hardCloudBank;
    float cloudSpeedChangeDuration = 1, cloudMaxSpeedValue = 10;

public:
    FIELDS(WorldSky, background, circleBackground, backgroundChangeDuration, cloudSpeedChangeDuration,
           cloudMaxSpeedValue, cloudsParticles, ringFx, embersParticle, embersTransitionParticle, blackCloudsParticles,
           cloudBank, hardCloudBank)
};

/// Changes the gradient's colours, at once or over `seconds`.
void PaintGradient(Gradient&, const ColourGradient&, float seconds = 0);
