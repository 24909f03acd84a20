#pragma once

#include <functional>

#include "core/loading/InitializationService.h"
#include "engine/base/Signal.h"
#include "engine/flow/Task.h"
#include "engine/world/Ref.h"

/// When the game starts, and then every nine minutes, asks a time server for the time. So players can't get rewards
/// early by changing the device's clock.
class TrustedTimeService : public InitializationService, public Destroyable {
public:
    TrustedTimeService() { ScheduleUpdate(); }

    /// `action` is called after each attempt to get the time, even if that has failed.
    Handle SubscribeUpdateTime(std::function<void()> action) { return onUpdateTime.Subscribe(std::move(action)); }
    /// Asks for the time now, unless another answer is still expected.
    void UpdateTime();

    std::string Title() const override { return "TrustedTimeService"; }
    bool CanParallel() const override { return true; }
    /// Waits up to a second for the first answer. After that, the game starts even without one.
    Routine Init(InitializationSharedData&, Process) override;

private:
    void ScheduleUpdate();
    static Task<> Ask(Ref<TrustedTimeService>);

    bool busy = false;
    Signal<> onUpdateTime;
    Disposables currentScheduled;
};
