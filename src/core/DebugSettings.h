#pragma once

#include "engine/EngineLocal.h"

/// Switches of the debug panel. They are off at each start.
struct DebugSettings {
    bool skipGameplayStoppers = false;  ///< no ability wheel and no lucky spin in a battle
    bool stickmansAlwaysOn = false;

    static DebugSettings& Current() { return EngineLocal<DebugSettings>(); }
};
