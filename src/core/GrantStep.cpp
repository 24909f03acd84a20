#include "core/GrantStep.h"

#include "core/GameServices.h"
#include "engine/base/Log.h"

GrantStep::GrantStep() {
    ++depth;
}

GrantStep::~GrantStep() {
    if (--depth > 0) return;
    try {
        GameServices::SaveState();
    } catch (...) {
        Log::Caught("the save after a reward");
    }
}

bool GrantStep::IsRunning() {
    return depth > 0;
}
