#pragma once

#include <functional>

#include "engine/draw/particles/ParticleView.h"
#include "engine/flow/Tween.h"
#include "engine/world/Object.h"

/// The effect of the hero's arrival: a circle runs outwards over the ground, and dust flies.
class PlayerSpawnFX : public Component {
public:
    /// The callback is called when the particles have played to the end.
    void Play(std::function<void()> callback = {});

    void OnEnable() override { Reset(); }
    void OnDisable() override { Reset(); }

private:
    void Reset();

    Ref<ParticleView> particleSystem;
    Ref<Object> circleEffect;
    ::Ease ease = ::Ease::OutCubic;
    float circleFxDuration = 0.3f;
    Tween growing, fading;

public:
    FIELDS(PlayerSpawnFX, particleSystem, circleEffect, ease, circleFxDuration)
};
