#pragma once

#include "core/GameServices.h"
#include "meta/triggers/TriggersModule.h"

/// Returns the result of an attempt to raise a hero's level or rank, and reports a success to the triggers, since
/// achievements count both.
template <class Result>
Result ReportIfRaised(Result result) {
    auto& triggers = GameServices::Instance().triggersModule;
    if (triggers && result == Result::Success) triggers->ReportHeroUpgrade();
    return result;
}
