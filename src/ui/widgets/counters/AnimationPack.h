#pragma once

#include <algorithm>
#include <cmath>
#include <functional>

#include "engine/flow/Routine.h"

/// Animations for the numbers of the interface. They run in real time, since popups stop the game's clock.
struct AnimationPack {
    /// Counts in ten steps at most, then sets the target itself.
    static Routine CountTo(int from, int target, std::function<void(int)> setter, float duration) {
        double way = double(target) - from;
        int steps = int(std::min(10.0, std::abs(way)));
        for (int i = 0; i < steps; ++i) {
            setter(int(from + way * i / steps));
            co_await RealSeconds(duration / float(steps));
        }
        setter(target);
    }
};
