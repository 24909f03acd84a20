#pragma once

#include <limits>
#include "abilities/effects/RadiusSupportedFX.h"
#include "core/events/GameEvent.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/flow/Curve.h"
#include "engine/world/Object.h"

/// Multiplies the size, radius or speed of particles by `diameter`.
class AOEParticleSystemScale : public Component {
public:
    enum class ScaleElementType { StartSize, ShapeRadius, StartSpeed, LocalScale };
    struct ScaleElement {
        Ref<ParticleView> particleSystem;
        ScaleElementType type = ScaleElementType::StartSize;
        FIELDS(ScaleElement, particleSystem, type)
    };
    void OnStart() override;

private:
    std::vector<ScaleElement> elements;
    float diameter = 1;

public:
    FIELDS(AOEParticleSystemScale, elements, diameter)
};
NAMES(AOEParticleSystemScale::ScaleElementType, StartSize, ShapeRadius, StartSpeed, LocalScale)

/// Changes the radius of the circle in which particles appear, by a curve or together with the ability's radius.
class ShapeRadiusByLifeTime : public RadiusSupportedFX {
public:
    void Activate() override;
    void Release() override;
    void OnCreate() override;
    void OnFrame() override;

private:
    float min = 0, max = std::numeric_limits<float>::max();
    Curve value{{0, 1}, {1, 1}};  // `mainPs`'s time in seconds -> part of the way from `min` to `max`
    bool externalCurve = false;
    bool updateScale = false;  // true: also scales particles that have no radius
    Ref<ParticleView> mainPs;
    std::vector<Ref<ParticleView>> withShape, withoutShape;

public:
    FIELDS(ShapeRadiusByLifeTime, min, max, value, externalCurve, updateScale)
};

/// Raises a signal for each object that one of the particles touches. No scene of the game uses it.
class ParticleSystemOnCollision : public Component {
public:
    Signal<Object&> onCollision;
    void OnCreate() override;
    FIELDS(ParticleSystemOnCollision)
};

/// Plays particles at the animation event that is called `eventName`.
class PlayParticlesAfterEvent : public Component {
public:
    void OnAnimationEvent(const std::string& name);

private:
    std::string eventName;
    Ref<ParticleView> particleSystem;

public:
    FIELDS(PlayParticlesAfterEvent, eventName, particleSystem)
    CALLS(OnAnimationEvent)
};

/// Wings seen from above, which beat: they become narrower and wider.
class BeatsWings : public Component {
public:
    void OnFrame() override;

    FIELDS(BeatsWings)
};

/// Raises `shakeEvent` when this object or one of its particles hits something.
class ShakeOnCollision : public Component {
public:
    void OnCreate() override;
    void OnCollisionEnter(Object&) override;

private:
    std::shared_ptr<GameEvent> shakeEvent;

public:
    FIELDS(ShakeOnCollision, shakeEvent)
};
