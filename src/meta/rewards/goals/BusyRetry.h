#pragma once

#include <functional>

#include "core/time/Scheduler.h"
#include "meta/rewards/UserBusyDecider.h"

/// Postpones a calculation until the battle has ended.
class BusyRetry {
public:
    explicit BusyRetry(const UserBusyDecider& decider) : decider(decider) {}

    /// If a battle is running, returns true and calls `retry` two seconds later. Each call
    /// replaces the `retry` of the last one.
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
