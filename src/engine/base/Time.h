#pragma once

#include <cstdint>

/// The clocks of the game. All waiting and movement depends on them and not on the device's clock, so tests can play
/// minutes within a second.
class Time {
public:
    float scale = 1;  ///< speed of the game's clock; 0 stops it

    double Game() const { return game; }  ///< seconds since the engine started, at the speed `scale`
    double Real() const { return real; }  ///< seconds since the engine started, whatever `scale` is
    float Delta() const { return delta; }
    float RealDelta() const { return realDelta; }
    std::int64_t Frame() const { return frame; }

    /// Milliseconds since 1970, UTC, by the device's clock. If a time was set, it is returned instead, and advances
    /// with the frames.
    std::int64_t WallClock() const;
    void SetWallClock(std::int64_t milliseconds);
    /// Real seconds since the program began, independent of frames. For reports only, not for waiting.
    static double SinceProgramStart();

    void Advance(float seconds);

private:
    double game = 0, real = 0;
    float delta = 0, realDelta = 0;
    std::int64_t frame = 0;
    std::int64_t wallStart = 0;  // the time that was set; 0: use the device's clock
    double wallStartReal = 0;
};
