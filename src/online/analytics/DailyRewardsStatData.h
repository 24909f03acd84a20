#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/OrderedMap.h"

/// The data of a daily reward that are reported to analytics. Empty fields aren't reported.
struct DailyRewardsStatData {
    std::string id;  ///< number of the series of daily rewards, from 1
    double day = 0;  ///< number of the day, from 1
    double coins = 0, gems = 0, keys = 0;
    std::string chest;
    std::optional<OrderedMap<std::string, int>> heroTokens;
    std::optional<std::vector<std::string>> gear;
    std::optional<OrderedMap<std::string, int>> receipts;  ///< number of receipts for each type of gear
};
