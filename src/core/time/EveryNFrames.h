#pragma once

#include <cstdint>

/// Lets the first call pass, then only calls in every n-th frame or `maxDelay` after the last one that passed.
class EveryNFrames {
public:
    /// Both in seconds of game time; `seconds` is converted to frames at the intended frame rate.
    EveryNFrames(float seconds, float maxDelay);
    bool Apply();

private:
    std::int64_t n, startFrame;
    double maxDelay, prevTime;
    bool firstCall = true;
};
