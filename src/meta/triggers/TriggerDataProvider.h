#pragma once

#include <optional>

#include "state/records/TutorialsData.h"

struct TriggerBalanceData;

/// What comes with a trigger.
struct TriggerDataProvider {
    /// Nothing when the trigger has no reason to fire now.
    static std::optional<TriggerData> Check(const TriggerBalanceData&);
    /// While no hero was ever raised: the first whose parts would take him further.
    static std::optional<TriggerData> CheckFirstUpgrade();
};
