#pragma once

#include <memory>
#include <string>

#include "settings/balance/BalanceData.h"

/// Loads the economy balance from the remote flags, else from the balance settings, else from the packaged text, and
/// applies the remote overrides.
class BalanceDataProvider {
public:
    /// Reads the balance again at each call. Returns nullptr if no source can be read.
    static std::shared_ptr<BalanceData> LoadBalanceData();
    static bool TryPaseConfig(std::shared_ptr<BalanceData>& fillMe, const std::string& raw);
    /// `rawOverrideData` is JSON like {"elements": [{"path":
    /// "balance.economyBalanceData.misc.gemRevivePerSessionCount", "value": 3}]}
    static void OverrideLoadedData(BalanceData& balanceData, const std::string& rawOverrideData);
};
