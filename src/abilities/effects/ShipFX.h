#pragma once

#include <functional>

#include "core/events/GameEvent.h"
#include "core/pools/PoolItem.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/flow/Curve.h"

/// For the view of a shot that has its own animation when the shot ends. `afterAll` is called after that,
/// and returns the view to its pool.
class IBulletControllSupport {
public:
    virtual ~IBulletControllSupport() = default;
    virtual void Release(std::function<void()> afterAll) = 0;
};

/// A shot that looks like a ship. It rises from the water, and sways while it sails. At the
/// end it breaks, tilts and sinks.
class ShipFX : public Component, public IActivatable, public IBulletControllSupport {
public:
    void Activate() override;
    void Release(std::function<void()> afterAll) override;
    void OnFrame() override;

private:
    Curve animY, animX, animRotationZ;  // position and rotation of the swaying ship, by `animateTime`
    Ref<Object> shipModel;
    Ref<ParticleView> completeFX;
    std::shared_ptr<GameEvent> onEndEvent;
    float animateTime = 0, spawnY = 0, tilt = 0;
    bool complete = false;

public:
    FIELDS(ShipFX, animY, animX, animRotationZ, shipModel, completeFX, onEndEvent)
};
