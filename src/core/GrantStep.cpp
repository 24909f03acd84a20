/*
 * Counts the open steps in one shared depth, and only the Finish() that brings it to zero saves.
 */
#include "core/GrantStep.h"

#include "core/GameServices.h"
#include "engine/base/Log.h"

GrantStep::GrantStep() {
    ++depth;
}

GrantStep::~GrantStep() {
    Finish();
}

bool GrantStep::Finish() {
    // The exchange keeps the destructor from lowering the depth again after an explicit Finish().
    if (std::exchange(isFinished, true) || --depth > 0) return false;
    try {
        return GameServices::SaveState();
    } catch (...) {
        Log::Caught("the save after a reward");
        return false;
    }
}

bool GrantStep::IsRunning() {
    return depth > 0;
}
