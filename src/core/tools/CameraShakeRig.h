#pragma once

#include "core/events/EventService.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/world/Object.h"

/// Lets the picture of the arena tremble.
class CameraNoise : public Component {
public:
    float amplitude = 0;  ///< in units
    float frequency = 1;
    void OnLateFrame() override;

    FIELDS(CameraNoise)
};

/// Answers one kind of shake; a camera has one for each, on it or below it. A stronger one under way isn't disturbed.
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
