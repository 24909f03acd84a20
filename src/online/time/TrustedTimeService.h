#pragma once

#include <functional>

#include "core/loading/InitializationService.h"
#include "engine/base/Signal.h"
#include "engine/flow/Task.h"
#include "engine/world/Ref.h"

/// Asks the network for the time, at once and every nine minutes, so that players can't get rewards for waiting by
/// setting the device's clock.
class TrustedTimeService : public InitializationService, public Mortal {
public:
    TrustedTimeService() { ScheduleUpdate(); }

    /// Called after every attempt, also after one that failed.
    Handle SubscribeUpdateTime(std::function<void()> action) { return onUpdateTime.Subscribe(std::move(action)); }
    /// Asks now, unless an answer is pending.
    void UpdateTime();

    std::string Title() const override { return "TrustedTimeService"; }
    bool CanParallel() const override { return true; }
    /// Waits up to a second for the first answer. The game starts without it, too.
    Routine Init(InitializationSharedData&, Process) override;

private:
    void ScheduleUpdate();
    static Task<> Ask(Ref<TrustedTimeService>);

    bool busy = false;
    Signal<> onUpdateTime;
    Disposables currentScheduled;
};
