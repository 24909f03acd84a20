#pragma once

#include "core/Runtime.h"

/// Tells the reward modules to postpone their calculations: during battles.
class UserBusyDecider {
public:
    bool IsBusy() const { return IsCriticalPerformanceContext(); }
    static bool IsCriticalPerformanceContext() { return Runtime::InBattleNow(); }
};
