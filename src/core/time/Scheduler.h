#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

/// Runs actions later, even if the scene has changed by then. At() and AfterRealtime() wait by the device's clock.
/// AfterFrame() and the functions after it start routines, which wait for frames or for seconds of the game. Disposing
/// a handle cancels its action.
class Scheduler : public Component {
public:
    /// The only Scheduler, which is created at the first call. The game calls this as soon as it starts, so that the
    /// OnFrame of the Scheduler runs before those of later scenes.
    static Scheduler& Instance();

    /// `targetTime` is a time as returned by TimeUtils::Now(). If it has passed, the action runs at once and the
    /// returned handle is empty.
    static Handle At(double targetTime, std::function<void()> action);
    /// The action is on time even if the device's clock is set back while it waits.
    static Handle AfterRealtime(double milliseconds, std::function<void()> action);
    /// The only function that other threads may call. The action runs on the main thread, in the next frame.
    static void ToMonoContext(std::function<void()> action);
    static Handle OnEveryFrame(std::function<void()> action);

    static void AfterFrame(std::function<void()> action, int framesCount);
    /// Waits for `seconds` of game time, or of real time if `unscaled`.
    static Handle AfterGameTime(std::function<void()> action, float seconds, bool unscaled = false);
    static Handle WaitUntil(std::function<void()> action, std::function<bool()> predicate);
    static Handle WaitWhile(std::function<void()> action, std::function<bool()> predicate);
    static RoutineHandle StartRoutine(Routine, std::function<void()> callback = {});

    /// The number of waiting timers, plus the number of actions that run every frame.
    static std::size_t Count();
    /// Removes all timers and routines. Actions that run every frame stay.
    static void Dispose();

    void OnFrame() override;
    void OnDestroy() override { TakeHandedOver(); }
    std::string Describe() const override { return "the scheduler"; }

private:
    struct ScheduleAction : IDisposable {
        double TimeStamp;
        double realTime;  ///< at this real time of the engine the action runs even if the device's clock was set back
        std::function<void()> action;
        bool over = false;
        void Dispose() override { over = true; }
    };
    static Handle Queue(double time, double realTime, std::function<void()> action);
    static std::vector<std::function<void()>> TakeHandedOver();
    void RunDue(double now);

    static Ref<Scheduler> instance;
    std::vector<std::shared_ptr<ScheduleAction>> actions;
    Signal<> everyFrame;
};
