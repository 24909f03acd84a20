#pragma once

#include <coroutine>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "engine/flow/Strand.h"

/// The base class of all coroutine promises. Knows the strand that runs the coroutine, and the coroutine that awaits
/// it.
struct FlowPromise {
    Strand* strand = nullptr;
    std::coroutine_handle<> parent;
    std::exception_ptr error;

    struct Final {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> self) noexcept {
            auto& promise = self.promise();
            if (promise.parent) return promise.parent;
            promise.strand->Finish(promise.error);
            return std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }
};

/// A coroutine that runs over several frames. It starts when an owner runs it or another routine awaits it; that call
/// also runs it up to its first wait. Take parameters by value or as a Ref, since references to the caller's variables
/// are invalid after that.
class [[nodiscard]] Routine {
public:
    struct promise_type : FlowPromise {
        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        void return_void() {}
    };

    Routine(Routine&& other) noexcept : frame(std::exchange(other.frame, nullptr)) {}
    ~Routine() {
        if (frame) frame.destroy();
    }

    struct Awaiter {
        std::coroutine_handle<promise_type> child;
        bool await_ready() { return false; }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> parent) {
            child.promise().strand = parent.promise().strand;
            child.promise().parent = parent;
            return child;
        }
        void await_resume() {
            if (child.promise().error) std::rethrow_exception(child.promise().error);
        }
    };
    Awaiter operator co_await() && { return {frame}; }

private:
    friend class RoutineOwner;
    explicit Routine(std::coroutine_handle<promise_type> frame) : frame(frame) {}
    std::coroutine_handle<promise_type> frame;
};

/// Refers to a running routine, to end it or to wait for it with `co_await handle`.
using RoutineHandle = std::shared_ptr<Strand>;

/// Runs routines, and ends them when it is destroyed. Components are owners, and so are some modules that live longer
/// than a scene.
class RoutineOwner {
public:
    RoutineOwner() = default;
    RoutineOwner(const RoutineOwner&) = delete;
    RoutineOwner& operator=(const RoutineOwner&) = delete;
    virtual ~RoutineOwner() {
        EndRoutines();
        EndTasks();
    }

    RoutineHandle Run(Routine);
    void EndRoutines();
    /// Names the owner in the log when one of its routines fails.
    virtual std::string Describe() const { return "a routine"; }

protected:
    virtual bool MayRun() const { return true; }
    void EndTasks();

private:
    friend struct TaskPromise;
    struct Strands {
        std::vector<std::weak_ptr<Strand>> routines;
        std::vector<std::weak_ptr<Strand>> tasks;  // those that are member functions of this owner
    };
    Strands& Running() const {
        if (!running) running = std::make_unique<Strands>();
        return *running;
    }
    mutable std::unique_ptr<Strands> running;  // created when first needed, since most components never run anything
};

namespace flow {

template <class Promise>
Strand& StrandOf(std::coroutine_handle<Promise> handle) {
    return *handle.promise().strand;
}

struct WaitAwaiter {
    Wait wait;
    bool await_ready() { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> sleeper) {
        StrandOf(sleeper).Sleep(sleeper, std::move(wait));
    }
    void await_resume() {}
};

struct StrandAwaiter {
    std::shared_ptr<Strand> strand;
    bool await_ready() { return !strand || strand->IsOver(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> sleeper) {
        StrandOf(sleeper).SleepUntilOver(sleeper, *strand);
    }
    void await_resume() {
        if (strand) strand->Rethrow();
    }
};

}  // namespace flow

inline flow::StrandAwaiter operator co_await(RoutineHandle handle) {
    return {std::move(handle)};
}

inline flow::WaitAwaiter NextFrame() {
    return {};
}
/// Continues at the end of this frame, or of the next one if it is called at the end of a frame.
inline flow::WaitAwaiter EndOfFrame() {
    return {{.what = Wait::For::EndOfFrame}};
}
flow::WaitAwaiter Seconds(double gameTime);
flow::WaitAwaiter RealSeconds(double realTime);
/// Waits until the condition is true. It is first checked in the next frame.
inline flow::WaitAwaiter Until(std::function<bool()> condition) {
    return {{.what = Wait::For::Condition, .condition = std::move(condition)}};
}
