#pragma once

#include <optional>

#include "state/records/TutorialsData.h"

struct TriggerBalanceData;

/// The data that is passed with a trigger.
struct TriggerDataProvider {
    /// Nothing when the trigger must not fire now.
    static std::optional<TriggerData> Check(const TriggerBalanceData&);
    /// The first hero whose parts allow a higher level. Nothing when any hero was upgraded already.
    static std::optional<TriggerData> CheckFirstUpgrade();
};
