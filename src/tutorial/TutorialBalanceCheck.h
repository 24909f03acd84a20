#pragma once

#include <string>
#include <vector>

struct EconomyBalanceData;
struct TutorialBalanceData;

/// Finds what is wrong in a tutorial of the balance: a gap in its steps, an unknown condition, trigger or term.
struct TutorialBalanceCheck {
    /// Each with its file and key.
    static std::vector<std::string> FaultsOf(const std::string& id, const TutorialBalanceData&,
                                             const EconomyBalanceData&);
};
