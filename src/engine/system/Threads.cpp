/*
 * Starts detached threads and counts them in a shared Running, so that Settle can wait until the
 * count is back at zero.
 */
#include "engine/system/Threads.h"

#include <condition_variable>
#include <mutex>
#include <thread>

/// Shared with the threads, since a thread may run longer than the engine.
struct Threads::Running {
    std::mutex mutex;
    std::condition_variable oneLess;
    int count = 0;

    void Change(int by) {
        std::lock_guard lock(mutex);
        count += by;
        oneLess.notify_all();
    }
};

std::shared_ptr<Threads::Running> Threads::Make() {
    return std::make_shared<Running>();
}

void Threads::Run(std::function<void()> work) {
    // Counts before the thread starts. Otherwise Settle could see zero right after Run.
    running->Change(1);
    // The deleter runs even for a null pointer, once the last owner is gone. So the count also
    // drops if the thread can't be started.
    std::shared_ptr<void> end(nullptr, [running = running](void*) { running->Change(-1); });
    std::thread([end = std::move(end), work = std::move(work)] { work(); }).detach();
}

void Threads::Settle() {
    std::unique_lock lock(running->mutex);
    running->oneLess.wait(lock, [this] { return running->count == 0; });
}
