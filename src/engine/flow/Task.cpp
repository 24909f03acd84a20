/*
 * Connects the coroutine of a task with its strand and owner, and offers a wait with a time limit.
 */
#include "engine/flow/Task.h"

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"

std::shared_ptr<Strand> TaskPromise::Begin(std::coroutine_handle<> frame) {
    auto made = std::make_shared<Strand>(frame);
    // A plain pointer, since the strand owns the frame and a shared one in its promise would keep
    // both alive.
    strand = made.get();
    if (owner) {
        auto& tasks = owner->Running().tasks;
        std::erase_if(tasks, [](auto& known) { return known.expired(); });
        tasks.push_back(made);
    }
    return made;
}

void TaskPromise::ThrowEnded() {
    throw Error("the task was ended before it had a result");
}

Task<bool> IsOverWithin(Task<> task, double seconds) {
    double until = Engine::Time().Real() + seconds;
    while (!task.IsOver() && Engine::Time().Real() < until) co_await NextFrame();
    // Asks again, since the task may have ended just before the limit.
    co_return task.IsOver();
}
