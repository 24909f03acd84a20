/*
 * Starts routines for an owner, ends them on its request, and creates the timed waits.
 */
#include "engine/flow/Routine.h"

#include "engine/Engine.h"
#include "engine/base/Time.h"

RoutineHandle RoutineOwner::Run(Routine routine) {
    // From here on the strand owns the frame, so the destructor of the Routine must not destroy
    // it.
    auto frame = std::exchange(routine.frame, nullptr);
    auto strand = std::make_shared<Strand>(frame);
    strand->owner = this;
    strand->logsAtOnce = true;
    frame.promise().strand = strand.get();
    if (!MayRun()) {
        strand->Dispose();
        return strand;
    }
    auto& routines = Running().routines;
    std::erase_if(routines, [](auto& known) { return known.expired(); });
    // Listed before the first step, so that EndRoutines() also reaches a routine that is still in
    // it.
    routines.push_back(strand);
    strand->Step(frame);
    return strand;
}

void RoutineOwner::EndRoutines() {
    if (!running) return;
    for (auto& known : std::exchange(running->routines, {}))
        if (auto strand = known.lock()) {
            strand->Dispose();
            // A handle may keep the strand alive for longer than its owner.
            strand->owner = nullptr;
        }
}

void RoutineOwner::EndTasks() {
    if (!running) return;
    for (auto& known : std::exchange(running->tasks, {}))
        if (auto strand = known.lock()) strand->Dispose();
}

flow::WaitAwaiter Seconds(double gameTime) {
    // The end is fixed at this call, not at the co_await.
    return {{.what = Wait::For::GameTime, .until = Engine::Time().Game() + gameTime}};
}

flow::WaitAwaiter RealSeconds(double realTime) {
    return {{.what = Wait::For::RealTime, .until = Engine::Time().Real() + realTime}};
}
