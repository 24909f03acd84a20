#pragma once

#include <functional>

#include "core/time/Scheduler.h"
#include "meta/rewards/UserBusyDecider.h"

/// Postpones a calculation until the battle is over.
class BusyRetry {
public:
    explicit BusyRetry(const UserBusyDecider& decider) : decider(decider) {}

    /// Returns whether it must wait. Then `retry` is called two seconds later; a new call replaces the earlier one.
    bool Postpones(std::function<void()> retry) {
        Dispose();
        if (!decider.IsBusy()) return false;
        pending += Scheduler::AfterGameTime(std::move(retry), 2);
        return true;
    }
    void Dispose() { pending.Dispose(); }

private:
    const UserBusyDecider& decider;
    Disposables pending;
};
