#pragma once

#include "core/Runtime.h"

/// Tells the reward modules when to postpone their calculations, which is during battles.
class UserBusyDecider {
public:
    bool IsBusy() const { return IsCriticalPerformanceContext(); }
    static bool IsCriticalPerformanceContext() { return Runtime::InBattleNow(); }
};
