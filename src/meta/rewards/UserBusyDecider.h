#pragma once

#include "core/Runtime.h"

/// Tells the rewards when to put off their reckoning: while a battle is on.
class UserBusyDecider {
public:
    bool IsBusy() const { return IsCriticalPerformanceContext(); }
    static bool IsCriticalPerformanceContext() { return Runtime::InBattleNow(); }
};
