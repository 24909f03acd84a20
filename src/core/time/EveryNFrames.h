#pragma once

#include <cstdint>

/// Lets pass the first call, then only those of every n-th frame, or when the last one is too long ago.
class EveryNFrames {
public:
    /// Seconds of game time; the first at the frame rate that the game aims at.
    EveryNFrames(float seconds, float maxDelay);
    bool Apply();

private:
    std::int64_t n, startFrame;
    double maxDelay, prevTime;
    bool firstCall = true;
};
