#pragma once

#include "engine/EngineLocal.h"
#include "engine/base/Signal.h"

enum class HapticTypes { Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, None };

/// Vibration as feedback. No supported device has a vibration motor yet.
struct Haptic {
    static bool HapticSupported() { return Motor().supported; }
    static void Hap(HapticTypes type) { Motor().asked.Raise(type); }

    /// The code for a device with a vibration motor sets `supported`, and subscribes to `asked`.
    struct DeviceMotor {
        bool supported = false;
        Signal<HapticTypes> asked;
    };
    static DeviceMotor& Motor() { return EngineLocal<DeviceMotor>(); }
};
