/*
 * Drives coroutines from frame to frame. An await puts its strand to sleep through Sleep(), Run()
 * finds the strands whose wait is over, and Step() resumes their innermost coroutine until it
 * sleeps again or finishes. A strand that waits for another isn't polled, but continued by the
 * other's Finish() or Dispose().
 */
#include "engine/flow/Strand.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/flow/Routine.h"
#include "engine/world/HiddenScene.h"

Strand::~Strand() {
    DestroyFrame();
    if (!logsAtOnce) LogUnheard();
}

void Strand::DestroyFrame() {
    leaf = nullptr;
    if (auto frame = std::exchange(root, nullptr)) frame.destroy();
}

void Strand::Dispose() {
    if (IsOver()) return;
    state = State::Ended;
    // Destroying the frame or waking a waiter can drop the last handle to this strand.
    auto self = weak_from_this().lock();
    // A coroutine can't be destroyed while it is running. A new task has no leaf while it runs to its first wait.
    if (leaf && !inside) DestroyFrame();
    // Waiters continue normally, since an ended strand has no error to rethrow.
    for (auto& waiter : std::exchange(waiters, {})) waiter->Step(waiter->leaf);
}

void Strand::Step(std::coroutine_handle<> next) {
    if (IsOver() || !next) return;
    auto self = shared_from_this();
    leaf = nullptr;
    inside = true;
    next.resume();
    inside = false;
    // The coroutine is suspended again, so the frame can go if the strand finished or was disposed
    // of during the step.
    if (IsOver()) DestroyFrame();
}

void Strand::Sleep(std::coroutine_handle<> sleeper, Wait next) {
    auto& routines = Engine::Routines();
    leaf = sleeper;
    since = next.what == Wait::For::EndOfFrame ? routines.frameEnds : routines.time.Frame();
    wait = std::move(next);
    // A strand stays listed between its waits, so it is added only once.
    if (!std::exchange(listed, true)) routines.strands.push_back(shared_from_this());
}

void Strand::SleepUntilOver(std::coroutine_handle<> sleeper, Strand& other) {
    Sleep(sleeper, {.what = Wait::For::Strand});
    other.waiters.push_back(shared_from_this());
}

void Strand::Finish(std::exception_ptr failure) {
    if (IsOver()) return;  // Dispose() was called while the strand was running
    error = failure;
    state = failure ? State::Failed : State::Done;
    // Waiters get the error from Rethrow() instead.
    if (logsAtOnce && waiters.empty()) LogUnheard();
    for (auto& waiter : std::exchange(waiters, {})) waiter->Step(waiter->leaf);
}

void Strand::Rethrow() {
    heard = true;
    if (error) std::rethrow_exception(error);
}

void Strand::LogUnheard() {
    if (!error || std::exchange(heard, true)) return;
    try {
        std::rethrow_exception(error);
    } catch (...) {
        Log::Caught(owner ? owner->Describe() : "a task");
    }
}

Routines::~Routines() {
    auto ending = std::exchange(strands, {});
    // When the engine ends, routines that wait for others must not continue.
    for (auto& strand : ending) strand->waiters.clear();
    for (auto& strand : ending) strand->Dispose();
}

bool Routines::IsReady(const Strand& strand, bool endOfFrame) const {
    auto& wait = strand.wait;
    // RunEndOfFrame() raises `frameEnds` first. A wait begun at 5 is ready once it is 6, but one
    // begun during that run already has 6 and continues at 7.
    if (endOfFrame) return wait.what == Wait::For::EndOfFrame && strand.since < frameEnds;
    if (strand.since >= time.Frame()) return false;
    switch (wait.what) {
        case Wait::For::Frame:
            return true;
        case Wait::For::GameTime:
            return time.Game() >= wait.until;
        case Wait::For::RealTime:
            return time.Real() >= wait.until;
        case Wait::For::Condition:
            try {
                return wait.condition();
            } catch (...) {
                // A condition that throws counts as false and is tried again in the next frame.
                Log::Caught("the condition of a wait");
                return false;
            }
        default:
            return false;
    }
}

void Routines::Run(bool endOfFrame) {
    bool someOver = false;
    // Step() can add strands and so move the list, hence the index. The new ones have their turn
    // in the next run.
    for (std::size_t i = 0, count = strands.size(); i < count; ++i) {
        auto* strand = strands[i].get();
        if (strand->leaf && HiddenScene::Holds(strand->owner)) {
            // Moves the end along while the strand is held, once per frame, to keep the remaining
            // time: after 0.02 seconds, 12.5 becomes 12.52.
            if (!endOfFrame && strand->wait.what == Wait::For::GameTime) strand->wait.until += time.Delta();
        } else if (strand->leaf && IsReady(*strand, endOfFrame)) {
            strand->Step(strand->leaf);
        }
        someOver |= strands[i]->IsOver();
    }
    if (someOver) std::erase_if(strands, [](auto& strand) { return strand->IsOver(); });
}

void Routines::RunFrame() {
    Run(false);
}

void Routines::RunEndOfFrame() {
    ++frameEnds;
    Run(true);
}
