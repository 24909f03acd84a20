#pragma once

#include <functional>

#include "core/device/ApplicationLifecycle.h"
#include "core/time/Scheduler.h"
#include "online/time/TrustedTimeService.h"

/// Timers that update the flag of a timed reward.
class FlagTimers {
public:
    /// `refresh` is called when the timers may be wrong: after the game was paused, and when the network time has
    /// arrived.
    void Follow(ApplicationLifecycle& lifecycle, TrustedTimeService& time, std::function<void()> refresh) {
        subscriptions += lifecycle.Subscribe([refresh](bool paused) {
            if (!paused) refresh();
        });
        subscriptions += time.SubscribeUpdateTime(refresh);
    }
    void Cancel() { timers.Dispose(); }
    void Add(double milliseconds, std::function<void()> update) {
        timers += Scheduler::AfterRealtime(milliseconds, std::move(update));
    }

private:
    Disposables timers, subscriptions;
};
