#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Disposable.h"

class Time;
class RoutineOwner;

/// What a routine or task waits for. It is checked from the next frame on, so waiting for zero seconds takes one frame.
struct Wait {
    enum class For { Frame, EndOfFrame, GameTime, RealTime, Condition, Strand };
    For what = For::Frame;
    double until = 0;
    std::function<bool()> condition;
};

/// A running routine or task, together with the routines that it awaits. Only the innermost of these is waiting.
class Strand : public IDisposable, public std::enable_shared_from_this<Strand> {
public:
    enum class State { Running, Done, Failed, Ended };

    explicit Strand(std::coroutine_handle<> root) : root(root) {}
    ~Strand() override;

    State Now() const { return state; }
    bool IsOver() const { return state != State::Running; }
    /// Ends the strand and destroys its local variables. If it is running at the moment, it ends at its next wait.
    void Dispose() override;
    /// Throws the exception with which the strand has failed, if any. Called by those who waited for it.
    void Rethrow();

    // The next functions are only for the coroutine types and for Routines
    void Step(std::coroutine_handle<> next);
    void Sleep(std::coroutine_handle<> leaf, Wait wait);
    void SleepUntilOver(std::coroutine_handle<> leaf, Strand& other);
    void Finish(std::exception_ptr error);
    void LogUnheard();

    RoutineOwner* owner = nullptr;
    /// Logs an error that nobody awaits as soon as it happens. This is set for routines. The error of a task is logged
    /// when its last handle is dropped, since somebody may await it until then.
    bool logsAtOnce = false;

private:
    friend class Routines;
    void DestroyFrame();

    std::coroutine_handle<> root, leaf;
    Wait wait;
    std::int64_t since = 0;  // frame in which the wait began; for EndOfFrame, the number of frames ended by then
    State state = State::Running;
    std::exception_ptr error;
    bool inside = false, listed = false, heard = false;
    std::vector<std::shared_ptr<Strand>> waiters;
};

/// Continues all routines and tasks whose wait is over. Only the engine has one.
class Routines {
public:
    explicit Routines(Time& time) : time(time) {}
    ~Routines();

    void RunFrame();
    void RunEndOfFrame();
    std::size_t Count() const { return strands.size(); }

private:
    friend class Strand;
    void Run(bool endOfFrame);
    bool IsReady(const Strand&, bool endOfFrame) const;

    Time& time;
    std::vector<std::shared_ptr<Strand>> strands;
    std::int64_t frameEnds = 0;
};
