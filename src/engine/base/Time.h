#pragma once

#include <cstdint>

/// The clocks of the game. Everything that waits or moves reads them, so whoever steps them owns the time.
class Time {
public:
    float scale = 1;  ///< how fast the game's clock runs; 0 stands still

    double Game() const { return game; }  ///< seconds, scaled
    double Real() const { return real; }  ///< seconds, never scaled
    float Delta() const { return delta; }
    float RealDelta() const { return realDelta; }
    std::int64_t Frame() const { return frame; }

    /// Milliseconds since 1970, UTC: the device's clock, or the one that was set, going on with the frames.
    std::int64_t WallClock() const;
    void SetWallClock(std::int64_t milliseconds);
    /// Seconds since the program began, however long its frames took. To report, not to wait by.
    static double SinceProgramStart();

    void Advance(float seconds);

private:
    double game = 0, real = 0;
    float delta = 0, realDelta = 0;
    std::int64_t frame = 0;
    std::int64_t wallStart = 0;  // 0: the device's own clock
    double wallStartReal = 0;
};
