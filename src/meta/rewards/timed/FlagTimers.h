#pragma once

#include <functional>

#include "core/device/ApplicationLifecycle.h"
#include "core/time/Scheduler.h"
#include "online/time/TrustedTimeService.h"

/// Keeps the flag of a reward that comes with time up to date.
class FlagTimers {
public:
    /// `refresh` is called whenever the timers may be wrong: the device has slept, or the network has told the time.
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
