#pragma once

#include <algorithm>
#include <cmath>
#include <functional>

#include "engine/flow/Routine.h"

/// How numbers of the interface move. In real time: popups stop the game's clock.
struct AnimationPack {
    /// Ten steps at most, then the target itself.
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
