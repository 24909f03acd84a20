#pragma once

#include <functional>

#include "core/events/GameEvent.h"
#include "core/pools/PoolItem.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/flow/Curve.h"

/// What a shot looks like, when that takes its leave by itself: it goes back to its pool when `afterAll` is called.
class IBulletControllSupport {
public:
    virtual ~IBulletControllSupport() = default;
    virtual void Release(std::function<void()> afterAll) = 0;
};

/// A shot that is a ship: it comes up out of the water, sways along, and at its end bursts, tilts and sinks.
class ShipFX : public Component, public IActivatable, public IBulletControllSupport {
public:
    void Activate() override;
    void Release(std::function<void()> afterAll) override;
    void OnFrame() override;

private:
    Curve animY, animX, animRotationZ;  // sway, over the seconds it has ever sailed
    Ref<Object> shipModel;
    Ref<ParticleView> completeFX;
    std::shared_ptr<GameEvent> onEndEvent;
    float animateTime = 0, spawnY = 0, tilt = 0;
    bool complete = false;

public:
    FIELDS(ShipFX, animY, animX, animRotationZ, shipModel, completeFX, onEndEvent)
};
