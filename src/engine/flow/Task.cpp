#include "engine/flow/Task.h"

#include "engine/Engine.h"
#include "engine/base/Time.h"

Task<> WhenAll(std::vector<Task<>> tasks) {
    std::exception_ptr first;
    for (auto& task : tasks) {
        try {
            co_await task;
        } catch (...) {
            if (!first) first = std::current_exception();
        }
    }
    if (first) std::rethrow_exception(first);
}

Task<bool> IsOverWithin(Task<> task, double seconds) {
    double until = Engine::Time().Real() + seconds;
    while (!task.IsOver() && Engine::Time().Real() < until) co_await NextFrame();
    co_return task.IsOver();
}
