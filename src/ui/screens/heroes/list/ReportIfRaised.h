#pragma once

#include "core/GameServices.h"
#include "meta/triggers/TriggersModule.h"

/// Passes on what came of a try at a level or a rank. Achievements count both, and hear of them by a trigger.
template <class Result>
Result ReportIfRaised(Result result) {
    auto& triggers = GameServices::Instance().triggersModule;
    if (triggers && result == Result::Success) triggers->ReportHeroUpgrade();
    return result;
}
