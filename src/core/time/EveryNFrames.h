#pragma once

#include <cstdint>

/// Limits how often something is done. Apply() returns true at the first call, then in every n-th frame, or if it last
/// returned true at least `maxDelay` seconds ago.
class EveryNFrames {
public:
    /// `seconds` and `maxDelay` are game time. `seconds` is converted to n frames at the frame rate that the game aims
    /// at.
    EveryNFrames(float seconds, float maxDelay);
    bool Apply();

private:
    std::int64_t n, startFrame;
    double maxDelay, prevTime;
    bool firstCall = true;
};
