#pragma once

/// Switches of the debug panel. They are off at each start.
struct DebugSettings {
    static inline bool skipGameplayStoppers = false;  ///< no ability wheel and no lucky spin in a battle
    static inline bool stickmansAlwaysOn = false;
};
