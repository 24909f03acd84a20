#pragma once

#include <chrono>
#include <functional>
#include <future>
#include <memory>

#include "engine/Engine.h"
#include "engine/flow/Task.h"

/// Runs work on threads, and counts those that haven't finished.
class Threads {
public:
    void Run(std::function<void()> work);
    /// Waits until all have finished.
    void Settle();

private:
    struct Running;
    std::shared_ptr<Running> running = Make();
    static std::shared_ptr<Running> Make();
};

/// For the few things that would hold up a frame: does the work on a thread of its own, and returns its result in the
/// frame loop. The work may only touch what it owns, since the game can end before it.
template <class Work>
Task<std::invoke_result_t<Work>> OnThread(Work work) {
    auto job = std::make_shared<std::packaged_task<std::invoke_result_t<Work>()>>(std::move(work));
    auto result = job->get_future();
    Engine::Threads().Run([job] { (*job)(); });
    job.reset();
    co_await Until([&result] { return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    co_return result.get();
}
