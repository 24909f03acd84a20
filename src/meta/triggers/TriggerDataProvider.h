#pragma once

#include <optional>

#include "state/records/TutorialsData.h"

struct TriggerBalanceData;

/// Finds the data that a trigger passes to its subscribers.
struct TriggerDataProvider {
    /// Returns nothing if the trigger must not be fired now.
    static std::optional<TriggerData> Check(const TriggerBalanceData&);
    /// The first hero who has enough parts for a higher level. Nothing if the player has already upgraded a hero. As
    /// long as levels cost no parts, TheoryMaxLevelByParts() finds no such hero, so this always returns nothing.
    static std::optional<TriggerData> CheckFirstUpgrade();
};
