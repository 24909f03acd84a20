#pragma once

#include <functional>

#include "core/device/ApplicationLifecycle.h"
#include "core/time/Scheduler.h"
#include "online/time/TrustedTimeService.h"

/// Timers that update the flag which tells whether a timed reward is available.
class FlagTimers {
public:
    /// `refresh` is called when the timers may have become wrong, which is after a pause of the game and when the
    /// network time has been received.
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
