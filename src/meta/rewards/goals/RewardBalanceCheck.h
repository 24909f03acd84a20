#pragma once

#include <string>
#include <vector>

struct EconomyBalanceData;
struct RewardElementBalanceData;

/// Finds errors in the balance of daily rewards, achievements and stage rewards.
struct RewardBalanceCheck {
    using Faults = std::vector<std::string>;

    /// Errors in rewards that are granted together, such as an unknown chest, gear or hero, or more than one chest.
    static Faults FaultsOf(const std::vector<RewardElementBalanceData>& bundle);
    /// Throws the first error that FaultsOf() finds.
    static void Require(const std::vector<RewardElementBalanceData>& bundle);
    /// All errors in the balance, each with its file and entry.
    static Faults FaultsIn(const EconomyBalanceData&);
};
