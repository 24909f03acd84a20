#pragma once

#include <cstdint>
#include <string>

/// Energy comes back by itself, a portion each period, also while the game is closed.
struct EnergyRestore {
    /// Milliseconds until the next portion; it is due when they are over.
    static std::int64_t DeltaTimeForAddEnergy();
    /// Gives what is due.
    static void Check();
    /// "04:59" or "1:04:59" until the next portion; empty when there is as much as comes back by itself.
    static std::string Countdown();
};
