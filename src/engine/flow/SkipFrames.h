#pragma once

#include "engine/flow/Routine.h"

/// Waits for `count` frames: `co_await SkipFrames(1)` is the same as `co_await NextFrame()`.
inline Routine SkipFrames(int count) {
    while (count-- > 0) co_await NextFrame();
}
