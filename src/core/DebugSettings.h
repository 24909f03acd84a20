#pragma once

/// Switches of the debug panel. They are off at each start.
struct DebugSettings {
    static inline bool skipGameplayStoppers = false;  ///< no wheel and no lucky spin stops the fight
    static inline bool stickmansAlwaysOn = false;
};
