#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

/// Does things later. Timers count milliseconds on the game's clock and go on in every scene; the waits below them run
/// as routines and count frames or seconds. Disposing a handle cancels its work.
class Scheduler : public Component {
public:
    /// Makes the one object that all of this runs on. The start of the game calls it first, so that it steps first.
    static Scheduler& Instance();

    /// At a time of TimeUtils::Now(). One that has passed runs at once and gives no handle.
    static Handle At(double targetTime, std::function<void()> action);
    /// Also when the device's clock is set back meanwhile.
    static Handle AfterRealtime(double milliseconds, std::function<void()> action);
    static Handle OnEveryFrame(std::function<void()> action);

    static void AfterFrame(std::function<void()> action, int framesCount);
    /// Seconds of game time, or of real time when `unscaled`.
    static Handle AfterGameTime(std::function<void()> action, float seconds, bool unscaled = false);
    static Handle WaitUntil(std::function<void()> action, std::function<bool()> predicate);
    static Handle WaitWhile(std::function<void()> action, std::function<bool()> predicate);
    static RoutineHandle StartRoutine(Routine, std::function<void()> callback = {});

    /// Timers that wait, and what runs every frame.
    static std::size_t Count();
    /// Drops every timer and routine; what runs every frame stays.
    static void Dispose();

    void OnFrame() override;
    std::string Describe() const override { return "the scheduler"; }

private:
    struct ScheduleAction : IDisposable {
        double TimeStamp;
        double realTime;  ///< when as many seconds have been played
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
