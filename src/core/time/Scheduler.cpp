/*
 * Runs delayed actions from one component that survives scene changes. Timers from At() and
 * AfterRealtime() wait in `actions` until OnFrame() finds them due; the functions that wait for
 * frames, game time or conditions start routines instead. Actions from other threads pass through
 * a locked list, which OnFrame() turns into timers before it runs the due ones. Cancelling only
 * marks a timer as over, and RunDue() erases it later.
 */
#include "core/time/Scheduler.h"

#include <limits>
#include <mutex>
#include <utility>

#include "core/time/TimeUtils.h"
#include "engine/Engine.h"
#include "engine/base/Guarded.h"
#include "engine/base/Time.h"
#include "engine/world/Scenes.h"

Ref<Scheduler> Scheduler::instance;

Scheduler& Scheduler::Instance() {
    if (!instance) {
        auto& host = Object::Make("[Scheduler]");
        Engine::Scenes().Keep(host);
        instance = &host.Add<Scheduler>();
    }
    return *instance;
}

Handle Scheduler::At(double targetTime, std::function<void()> action) {
    if (targetTime < double(TimeUtils::Now())) {
        if (action) action();
        return nullptr;
    }
    // With an infinite real time, only the device's clock can make this timer due.
    return Queue(targetTime, std::numeric_limits<double>::infinity(), std::move(action));
}

Handle Scheduler::AfterRealtime(double milliseconds, std::function<void()> action) {
    const double target = double(TimeUtils::Now()) + milliseconds;
    // A negative delay runs the action at once, whereas 0 waits for the next RunDue().
    if (milliseconds < 0) return At(target, std::move(action));
    // The first time is in milliseconds, the second in seconds: a delay of 1500 adds 1500 to one
    // and 1.5 to the other.
    return Queue(target, Engine::Time().Real() + milliseconds / 1000, std::move(action));
}

Handle Scheduler::Queue(double time, double realTime, std::function<void()> action) {
    auto queued = std::make_shared<ScheduleAction>();
    queued->TimeStamp = time;
    queued->realTime = realTime;
    queued->action = std::move(action);
    return Instance().actions.emplace_back(std::move(queued));
}

// These aren't kept by the Scheduler, since another thread can't know whether it still exists.
static std::mutex handOver;
static std::vector<std::function<void()>> handedOver;

void Scheduler::ToMonoContext(std::function<void()> action) {
    std::lock_guard lock(handOver);
    handedOver.push_back(std::move(action));
}

std::vector<std::function<void()>> Scheduler::TakeHandedOver() {
    std::lock_guard lock(handOver);
    // Empties the list under the lock but runs nothing here, so an action can itself call
    // ToMonoContext() without a deadlock.
    return std::exchange(handedOver, {});
}

Handle Scheduler::OnEveryFrame(std::function<void()> action) {
    return Instance().everyFrame.Subscribe(std::move(action));
}

std::size_t Scheduler::Count() {
    return Instance().actions.size() + Instance().everyFrame.Count();
}

void Scheduler::OnFrame() {
    // These timers are due immediately, so RunDue() on the next line runs them in this same frame.
    for (auto& action : TakeHandedOver()) AfterRealtime(0, std::move(action));
    RunDue(double(TimeUtils::Now()));
    everyFrame.Raise();
}

/// Runs all timers that are due, the newest first. Timers that are added meanwhile wait for the next frame.
void Scheduler::RunDue(double now) {
    // The index stays valid while actions add timers, because those go to the end and nothing is
    // erased until the loop is over.
    for (std::size_t i = actions.size(); i-- > 0;) {
        // A copy of the pointer keeps the timer alive if a new one makes the vector reallocate.
        auto due = actions[i];
        // Either clock is enough. If the device's clock is set back an hour, a timer from
        // AfterRealtime() still ends by the engine's real time.
        if (due->over || (due->TimeStamp > now && due->realTime > Engine::Time().Real())) continue;
        // Set before the call, so that the timer can't run twice, even if its action leads back
        // here.
        due->over = true;
        Guarded("a timer failed", [&] {
            if (due->action) due->action();
        });
    }
    std::erase_if(actions, [](auto& action) { return action->over; });
}

void Scheduler::AfterFrame(std::function<void()> action, int framesCount) {
    // With a `framesCount` of 0 or less the routine doesn't wait for a frame.
    StartRoutine(
        [](int frames) -> Routine {
            while (frames-- > 0) co_await NextFrame();
        }(framesCount),
        std::move(action));
}

Handle Scheduler::AfterGameTime(std::function<void()> action, float seconds, bool unscaled) {
    return StartRoutine(
        [](float seconds, bool unscaled) -> Routine { co_await (unscaled ? RealSeconds(seconds) : Seconds(seconds)); }(
                                             seconds, unscaled),
        std::move(action));
}

Handle Scheduler::WaitUntil(std::function<void()> action, std::function<bool()> predicate) {
    return StartRoutine(
        [](std::function<bool()> predicate) -> Routine { co_await Until(std::move(predicate)); }(std::move(predicate)),
        std::move(action));
}

Handle Scheduler::WaitWhile(std::function<void()> action, std::function<bool()> predicate) {
    return WaitUntil(std::move(action), [predicate = std::move(predicate)] { return !predicate(); });
}

RoutineHandle Scheduler::StartRoutine(Routine routine, std::function<void()> callback) {
    if (!callback) return Instance().Run(std::move(routine));
    // Wraps both in one routine, so ending it by the returned handle also cancels the callback.
    return Instance().Run([](Routine routine, std::function<void()> callback) -> Routine {
        co_await std::move(routine);
        callback();
    }(std::move(routine), std::move(callback)));
}

void Scheduler::Dispose() {
    if (!instance) return;
    instance->EndRoutines();
    // Marks the timers instead of clearing the list, since an action that RunDue() is calling may
    // have called this.
    for (auto& action : instance->actions) action->over = true;
    TakeHandedOver();
}
