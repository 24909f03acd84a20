#pragma once

#include <string>
#include <vector>

struct EconomyBalanceData;
struct RewardElementBalanceData;

/// Finds what is wrong in the balance of daily rewards, achievements and stage rewards.
struct RewardBalanceCheck {
    using Faults = std::vector<std::string>;

    /// Of what is granted together: unknown boxes, gear and heroes, and more than one box.
    static Faults FaultsOf(const std::vector<RewardElementBalanceData>& bundle);
    /// Throws the first of these.
    static void Require(const std::vector<RewardElementBalanceData>& bundle);
    /// All that there are, each with its file and entry.
    static Faults FaultsIn(const EconomyBalanceData&);
};
