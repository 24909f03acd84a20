#pragma once

#include <cstdint>
#include <string>

/// Restores the player's energy in portions, one each period, also while the game is closed.
struct EnergyRestore {
    /// Milliseconds until the next portion; 0 or less when it is due.
    static std::int64_t DeltaTimeForAddEnergy();
    /// Adds the portions that are due.
    static void Check();
    /// "04:59" or "1:04:59" until the next portion; empty when the energy is at its maximum for restoring.
    static std::string Countdown();
};
