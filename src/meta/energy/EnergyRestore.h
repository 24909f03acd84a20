#pragma once

#include <cstdint>
#include <string>

/// Restores some of the player's energy after each period, even while the game is closed.
struct EnergyRestore {
    /// Milliseconds until energy is restored next. 0 or less when that should have happened already.
    static std::int64_t DeltaTimeForAddEnergy();
    /// Adds the energy that should have been restored since the last call.
    static void Check();
    /// The time until energy is restored next, as minutes and seconds, such as "04:59". Empty while the energy is full.
    static std::string Countdown();
};
