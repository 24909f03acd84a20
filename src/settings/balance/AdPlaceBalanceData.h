#pragma once

#include <string>
#include <vector>

#include "engine/data/Type.h"

struct AdPlaceSettingsBalanceData {
    double cooldownRegularSeconds = 0, cooldownPayingSeconds = 0;
    FIELDS(AdPlaceSettingsBalanceData, cooldownRegularSeconds, cooldownPayingSeconds)
};

/// Limits for the ads of one placement. `settings` has one entry for each ad that the player may watch in a day; its
/// keys count from 0.
struct AdPlaceBalanceData {
    OrderedMap<int, AdPlaceSettingsBalanceData> settings;
    bool regularAlwaysNoCooldown = false, payingAlwaysNoCooldown = false;
    double canShowChance = 0;  ///< the chance, from 0 to 1, that the ad is offered; 0: it always is
    std::vector<std::string> conditions;
    FIELDS(AdPlaceBalanceData, settings, regularAlwaysNoCooldown, payingAlwaysNoCooldown, canShowChance, conditions)
};
