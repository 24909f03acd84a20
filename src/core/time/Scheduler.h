#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

/// Runs actions later. At() and AfterRealtime() count milliseconds on the device's clock, and continue when scenes
/// change. The functions from AfterFrame() on run routines, which count frames or seconds. Disposing a handle cancels
/// its action.
class Scheduler : public Component {
public:
    /// Creates the one Scheduler. The start of the game calls this first, so that its OnFrame runs first.
    static Scheduler& Instance();

    /// `targetTime` is a stamp as of TimeUtils::Now(). If it has passed, the action runs at once and the handle is
    /// empty.
    static Handle At(double targetTime, std::function<void()> action);
    /// Is on time even when the device's clock is set back meanwhile.
    static Handle AfterRealtime(double milliseconds, std::function<void()> action);
    static Handle OnEveryFrame(std::function<void()> action);

    static void AfterFrame(std::function<void()> action, int framesCount);
    /// Seconds of game time, or of real time when `unscaled`.
    static Handle AfterGameTime(std::function<void()> action, float seconds, bool unscaled = false);
    static Handle WaitUntil(std::function<void()> action, std::function<bool()> predicate);
    static Handle WaitWhile(std::function<void()> action, std::function<bool()> predicate);
    static RoutineHandle StartRoutine(Routine, std::function<void()> callback = {});

    /// The number of waiting timers and of actions that run every frame.
    static std::size_t Count();
    /// Drops every timer and routine; actions that run every frame stay.
    static void Dispose();

    void OnFrame() override;
    std::string Describe() const override { return "the scheduler"; }

private:
    struct ScheduleAction : IDisposable {
        double TimeStamp;
        double realTime;  ///< also due at this engine time, in case the device's clock is set back
        std::function<void()> action;
        bool over = false;
        void Dispose() override { over = true; }
    };
    static Handle Queue(double time, double realTime, std::function<void()> action);
    void RunDue(double now);

    static Ref<Scheduler> instance;
    std::vector<std::shared_ptr<ScheduleAction>> actions;
    Signal<> everyFrame;
};
