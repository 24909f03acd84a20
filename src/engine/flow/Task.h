#pragma once

#include <vector>

#include "engine/flow/Routine.h"

/// Work that starts at once and ends with a value or an error. It belongs to nobody and goes on when its handle is
/// dropped; an error that nobody asked for is then logged. Await it, or ask IsOver() and Result().
template <class T = void>
class Task {
public:
    struct Outcome {
        std::optional<T> value;
    };
    struct promise_type : FlowPromise {
        std::shared_ptr<Outcome> outcome = std::make_shared<Outcome>();
        Task get_return_object() { return Task(*this, outcome); }
        std::suspend_never initial_suspend() noexcept { return {}; }
        void return_value(T value) { outcome->value = std::move(value); }
    };

    bool IsOver() const { return strand->IsOver(); }
    bool HasFailed() const { return strand->Now() != Strand::State::Running && !outcome->value; }
    /// Throws the task's error.
    T Result() const {
        strand->Rethrow();
        return outcome->value.value();
    }

    auto operator co_await() const {
        struct Awaiter : flow::StrandAwaiter {
            std::shared_ptr<Outcome> outcome;
            T await_resume() {
                strand->Rethrow();
                return outcome->value.value();
            }
        };
        return Awaiter{{strand}, outcome};
    }

private:
    Task(promise_type& promise, std::shared_ptr<Outcome> outcome)
        : strand(std::make_shared<Strand>(std::coroutine_handle<promise_type>::from_promise(promise))),
          outcome(std::move(outcome)) {
        promise.strand = strand.get();
    }
    std::shared_ptr<Strand> strand;
    std::shared_ptr<Outcome> outcome;
};

template <>
class Task<void> {
public:
    struct promise_type : FlowPromise {
        Task get_return_object() { return Task(*this); }
        std::suspend_never initial_suspend() noexcept { return {}; }
        void return_void() {}
    };

    bool IsOver() const { return strand->IsOver(); }
    bool HasFailed() const { return strand->Now() == Strand::State::Failed || strand->Now() == Strand::State::Ended; }
    void Result() const { strand->Rethrow(); }
    auto operator co_await() const { return flow::StrandAwaiter{strand}; }

private:
    explicit Task(promise_type& promise)
        : strand(std::make_shared<Strand>(std::coroutine_handle<promise_type>::from_promise(promise))) {
        promise.strand = strand.get();
    }
    std::shared_ptr<Strand> strand;
};

/// Over when all are; fails with the first error among them.
Task<> WhenAll(std::vector<Task<>> tasks);
/// Waits for the task at most so long, in real time, and tells whether it was over by then. The task goes on.
Task<bool> IsOverWithin(Task<> task, double seconds);
