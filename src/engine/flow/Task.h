#pragma once

#include <concepts>

#include "engine/flow/Routine.h"

/// The base class of all task promises. The compiler passes the arguments of the task to the constructor. For a member
/// function, the first argument is the object: the task then ends with it.
struct TaskPromise : FlowPromise {
    TaskPromise() = default;
    explicit TaskPromise(std::derived_from<RoutineOwner> auto& self, auto&...) : owner(&self) {}
    std::suspend_never initial_suspend() noexcept { return {}; }

    std::shared_ptr<Strand> Begin(std::coroutine_handle<> frame);
    [[noreturn]] static void ThrowEnded();

private:
    const RoutineOwner* owner = nullptr;
};

/// An operation that starts at once and ends with a value or an error. Await it, or call IsOver() and Result(). If its
/// handle is dropped, it continues, and its error is logged. A task that is a member function of a component ends when
/// the component is destroyed; then everybody who waits for its value gets an error. Use a static function for a task
/// that must continue.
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
    /// Returns the value, or throws the task's error.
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

/// Waits until the task is over, but at most for `seconds` of real time. Returns whether it is over. The task itself
/// continues.
Task<bool> IsOverWithin(Task<> task, double seconds);
