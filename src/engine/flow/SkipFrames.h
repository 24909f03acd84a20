#pragma once

#include "engine/flow/Routine.h"

/// `co_await SkipFrames(1)` is `co_await NextFrame()`.
inline Routine SkipFrames(int count) {
    while (count-- > 0) co_await NextFrame();
}
