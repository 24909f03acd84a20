/*
 * Sets the time scale to 0 with the first Standstill and to 1 when the last is gone.
 */
#include "core/time/Standstill.h"

#include "engine/Engine.h"
#include "engine/base/Time.h"

namespace {
struct StoppedClock {
    StoppedClock() { Engine::Time().scale = 0; }
    ~StoppedClock() { Engine::Time().scale = 1; }
};
}  // namespace

Standstill::Standstill() {
    // Being weak, this doesn't itself keep the clock stopped.
    static std::weak_ptr<StoppedClock> shared;
    auto clock = shared.lock();
    if (!clock) shared = clock = std::make_shared<StoppedClock>();
    stoppedClock = std::move(clock);
}
