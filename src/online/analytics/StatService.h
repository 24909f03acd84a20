#pragma once

#include "online/analytics/IStatService.h"

class IAnalytics;

/// Sends each report to those analytics services that need it, and adds the frame rate and the player's properties.
class StatService : public IStatService {
public:
    struct Kits {
        IAnalytics &hosted, &product, &attribution, &crashes;
    };
    StatService(IFpsProvider&, Kits);

    void SetDataFuncs(std::function<Value::Map()> getUserProps, std::function<std::string()> getUserId) override;
    void ReportRevenue(const std::string& productId, double usdPrice, const std::string& receipt,
                       const std::string& receiptSignature) override;
    void ReportAll(const std::string& eventName, StatParams values) override;
    void ReportAppsFlyer(const std::string& eventName, const StatParams& values) override;
    void ReportError(const std::exception&) override;

private:
    IFpsProvider& fpsProvider;
    Kits kits;
    std::function<Value::Map()> m_getUserProps;
    std::function<std::string()> m_getUserId;
};
