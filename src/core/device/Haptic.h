#pragma once

#include "engine/EngineLocal.h"
#include "engine/base/Signal.h"

enum class HapticTypes { Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, None };

/// Little knocks that the hand feels. No device that the game runs on can give them yet.
struct Haptic {
    static bool HapticSupported() { return Motor().supported; }
    static void Hap(HapticTypes type) { Motor().asked.Raise(type); }

    /// Where a device that has one joins in.
    struct DeviceMotor {
        bool supported = false;
        Signal<HapticTypes> asked;
    };
    static DeviceMotor& Motor() { return EngineLocal<DeviceMotor>(); }
};
