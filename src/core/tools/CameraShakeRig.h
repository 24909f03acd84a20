#pragma once

#include "core/events/EventService.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/world/Object.h"

/// Shakes the view of the arena.
class CameraNoise : public Component {
public:
    float amplitude = 0;  ///< width of the movement, in units of the arena
    float frequency = 1;
    void OnLateFrame() override;

    FIELDS(CameraNoise)
};

/// Shakes the camera for one `CamShakeType`. A camera has a rig for each type, on its own object or on children. A
/// weaker shake doesn't interrupt a stronger one.
class CameraShakeRig : public Component {
public:
    void OnCreate() override;

private:
    void Shake(CamShakeType);
    Routine Shaking();

    float duration = 0.3f, amplitude = 0.5f, frequency = 1;
    CamShakeType shakeType = CamShakeType::Default;
    RoutineHandle shaking;

public:
    FIELDS(CameraShakeRig, duration, amplitude, frequency, shakeType)
};
