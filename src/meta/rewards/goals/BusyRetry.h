#pragma once

#include <functional>

#include "core/time/Scheduler.h"
#include "meta/rewards/UserBusyDecider.h"

/// Puts a reckoning off for as long as a battle runs.
class BusyRetry {
public:
    explicit BusyRetry(const UserBusyDecider& decider) : decider(decider) {}

    /// True when it must wait: `retry` is then called a little later, in place of any earlier one.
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
