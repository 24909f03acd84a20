#pragma once

#include <concepts>
#include <vector>

#include "engine/flow/Routine.h"

/// The base of all tasks' promises. The compiler passes it the arguments of the task; for a member function, the object
/// comes first.
struct TaskPromise : FlowPromise {
    TaskPromise() = default;
    explicit TaskPromise(std::derived_from<RoutineOwner> auto& self, auto&...) : owner(&self) {}
    std::suspend_never initial_suspend() noexcept { return {}; }

    std::shared_ptr<Strand> Begin(std::coroutine_handle<> frame);
    [[noreturn]] static void ThrowEnded();

private:
    const RoutineOwner* owner = nullptr;
};

/// Work that starts at once and ends with a value or an error. It continues when its handle is dropped; an error that
/// nobody asked for is then logged. Await it, or ask IsOver() and Result().
/// It belongs to nobody, unless it is a member function of a component: then it ends when that is destroyed, and
/// whoever waits for its value gets an error. What must outlive the component is a static function.
template <class T = void>
class Task {
public:
    struct Outcome {
        std::optional<T> value;
        T Get() const {
            if (!value) TaskPromise::ThrowEnded();
            return *value;
        }
    };
    struct promise_type : TaskPromise {
        using TaskPromise::TaskPromise;
        std::shared_ptr<Outcome> outcome = std::make_shared<Outcome>();
        Task get_return_object() { return Task(*this, outcome); }
        void return_value(T value) { outcome->value = std::move(value); }
    };

    bool IsOver() const { return strand->IsOver(); }
    bool HasFailed() const { return strand->Now() != Strand::State::Running && !outcome->value; }
    /// Throws the task's error.
    T Result() const {
        strand->Rethrow();
        return outcome->Get();
    }

    auto operator co_await() const {
        struct Awaiter : flow::StrandAwaiter {
            std::shared_ptr<Outcome> outcome;
            T await_resume() {
                strand->Rethrow();
                return outcome->Get();
            }
        };
        return Awaiter{{strand}, outcome};
    }

private:
    Task(promise_type& promise, std::shared_ptr<Outcome> outcome)
        : strand(promise.Begin(std::coroutine_handle<promise_type>::from_promise(promise))),
          outcome(std::move(outcome)) {}
    std::shared_ptr<Strand> strand;
    std::shared_ptr<Outcome> outcome;
};

template <>
class Task<void> {
public:
    struct promise_type : TaskPromise {
        using TaskPromise::TaskPromise;
        Task get_return_object() { return Task(*this); }
        void return_void() {}
    };

    bool IsOver() const { return strand->IsOver(); }
    bool HasFailed() const { return strand->Now() == Strand::State::Failed || strand->Now() == Strand::State::Ended; }
    void Result() const { strand->Rethrow(); }
    auto operator co_await() const { return flow::StrandAwaiter{strand}; }

private:
    explicit Task(promise_type& promise)
        : strand(promise.Begin(std::coroutine_handle<promise_type>::from_promise(promise))) {}
    std::shared_ptr<Strand> strand;
};

/// Waits for all tasks; fails with the first error among them.
Task<> WhenAll(std::vector<Task<>> tasks);
/// Waits for the task at most so long, in real time, and tells whether it was over by then. The task goes on.
Task<bool> IsOverWithin(Task<> task, double seconds);
