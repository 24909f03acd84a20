#pragma once

#include <functional>

#include "engine/draw/particles/ParticleView.h"
#include "engine/flow/Tween.h"
#include "engine/world/Object.h"

/// The effect when the hero appears: a circle grows on the ground, and dust flies.
class PlayerSpawnFX : public Component {
public:
    /// `callback` is called when the particle effect is over.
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
