#pragma once

#include <string>
#include <vector>

struct EconomyBalanceData;
struct TutorialBalanceData;

/// Finds errors in a tutorial of the balance: missing steps, unknown conditions, triggers or terms.
struct TutorialBalanceCheck {
    /// The errors, each with its file and key.
    static std::vector<std::string> FaultsOf(const std::string& id, const TutorialBalanceData&,
                                             const EconomyBalanceData&);
};
