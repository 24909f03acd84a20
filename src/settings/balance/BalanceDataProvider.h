#pragma once

#include <memory>
#include <string>

#include "settings/balance/BalanceData.h"

/// Finds the economy balance: from the remote flags, else from the balance settings, else from the packaged text, and
/// changed by the remote overrides.
class BalanceDataProvider {
public:
    /// Read anew each time. Nullptr when no source can be read.
    static std::shared_ptr<BalanceData> LoadBalanceData();
    static bool TryPaseConfig(std::shared_ptr<BalanceData>& fillMe, const std::string& raw);
    /// {"elements": [{"path": "balance.economyBalanceData.misc.gemRevivePerSessionCount", "value": 3}]}
    static void OverrideLoadedData(BalanceData& balanceData, const std::string& rawOverrideData);
};
