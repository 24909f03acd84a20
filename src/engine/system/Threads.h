#pragma once

#include <chrono>
#include <functional>
#include <future>
#include <memory>

#include "engine/Engine.h"
#include "engine/flow/Task.h"

/// Runs functions on their own threads, and knows how many are still running.
class Threads {
public:
    void Run(std::function<void()> work);
    /// Waits until all threads have finished.
    void Settle();

private:
    struct Running;
    std::shared_ptr<Running> running = Make();
    static std::shared_ptr<Running> Make();
};

/// For work that would delay a frame: runs it on another thread, and returns its result to the main thread. The
/// function may only use its own data, since the game may end while it is still running.
template <class Work>
Task<std::invoke_result_t<Work>> OnThread(Work work) {
    auto job = std::make_shared<std::packaged_task<std::invoke_result_t<Work>()>>(std::move(work));
    auto result = job->get_future();
    Engine::Threads().Run([job] { (*job)(); });
    job.reset();
    co_await Until([&result] { return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    co_return result.get();
}
