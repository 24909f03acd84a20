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

/// What a routine or task waits for. Frames, times and conditions are checked from the next frame on, so a wait of zero
/// seconds takes one frame.
struct Wait {
    enum class For { Frame, EndOfFrame, GameTime, RealTime, Condition, Strand };
    For what = For::Frame;
    double until = 0;
    std::function<bool()> condition;
};

/// One running routine or task, together with the routines it awaits in turn: only the innermost one is waiting.
class Strand : public IDisposable, public std::enable_shared_from_this<Strand> {
public:
    enum class State { Running, Done, Failed, Ended };

    explicit Strand(std::coroutine_handle<> root) : root(root) {}
    ~Strand() override;

    State Now() const { return state; }
    bool IsOver() const { return state != State::Running; }
    /// Ends it for good; when it is running right now, it stops at its next wait. Destructors run.
    void Dispose() override;
    /// Throws what the strand failed with, for whoever waited for it.
    void Rethrow();

    // For the coroutine types and the runner
    void Step(std::coroutine_handle<> next);
    void Sleep(std::coroutine_handle<> leaf, Wait wait);
    void SleepUntilOver(std::coroutine_handle<> leaf, Strand& other);
    void Finish(std::exception_ptr error);
    void LogUnheard();

    RoutineOwner* owner = nullptr;
    bool logsAtOnce = false;  ///< a routine's failure is logged when nobody waits; a task's when its last handle goes

private:
    friend class Routines;
    void DestroyFrame();

    std::coroutine_handle<> root, leaf;
    Wait wait;
    std::int64_t since = 0;  // number of the frame in which the wait began; for EndOfFrame, how many had ended by then
    State state = State::Running;
    std::exception_ptr error;
    bool inside = false, listed = false, heard = false;
    std::vector<std::shared_ptr<Strand>> waiters;
};

/// Steps every waiting routine and task. There is one, the engine's.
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
