#pragma once

#include <functional>

#include "core/events/GameEvent.h"
#include "core/pools/PoolItem.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/flow/Curve.h"

/// For shots whose look has an ending of its own: they go back to their pool only when they call `afterAll`.
class IBulletControllSupport {
public:
    virtual ~IBulletControllSupport() = default;
    virtual void Release(std::function<void()> afterAll) = 0;
};

/// A shot in the form of a ship: it rises from the water and sways as it sails; at its end it breaks, tilts and sinks.
class ShipFX : public Component, public IActivatable, public IBulletControllSupport {
public:
    void Activate() override;
    void Release(std::function<void()> afterAll) override;
    void OnFrame() override;

private:
    Curve animY, animX, animRotationZ;  // swaying, by `animateTime`
    Ref<Object> shipModel;
    Ref<ParticleView> completeFX;
    std::shared_ptr<GameEvent> onEndEvent;
    float animateTime = 0, spawnY = 0, tilt = 0;
    bool complete = false;

public:
    FIELDS(ShipFX, animY, animX, animRotationZ, shipModel, completeFX, onEndEvent)
};
