/*
 * Lets a call pass by frame count or by elapsed game time.
 */
#include "core/time/EveryNFrames.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/base/Time.h"
#include "engine/system/Device.h"

// At 60 frames per second, 0.5 seconds give n = 30. The minimum of 1 prevents a division by zero
// in Apply().
EveryNFrames::EveryNFrames(float seconds, float maxDelay)
    : n(std::max(1, RoundToInt(float(Engine::Device().frameRate) * seconds))),
      startFrame(Engine::Time().Frame()),
      maxDelay(maxDelay),
      prevTime(Engine::Time().Game()) {}

// Frames count from construction, so a pass due to `maxDelay` doesn't shift the later ones.
bool EveryNFrames::Apply() {
    auto& time = Engine::Time();
    const bool passes =
        std::exchange(firstCall, false) || (time.Frame() - startFrame) % n == 0 || time.Game() - prevTime >= maxDelay;
    if (passes) prevTime = time.Game();
    return passes;
}
