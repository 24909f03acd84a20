#pragma once

#include <concepts>
#include <exception>
#include <functional>
#include <string>
#include <vector>

#include "engine/data/Value.h"

/// One parameter of an event: a text, an integer (1 or 0 for a flag) or a real number.
struct StatParam {
    StatParam(std::string name, std::string text) : Name(std::move(name)), Value(text), m_parameter(std::move(text)) {}
    StatParam(std::string name, std::integral auto number)
        : Name(std::move(name)), Value(std::to_string(std::int64_t(number))), m_parameter(std::int64_t(number)) {}
    StatParam(std::string name, double number);

    std::string Name;
    std::string Value;  ///< as a text, always with a decimal point
    const ::Value& GetParameter() const { return m_parameter; }

private:
    ::Value m_parameter;
};
using StatParams = std::vector<StatParam>;

/// Every analytics report goes through this interface.
class IStatService {
public:
    virtual ~IStatService() = default;
    /// The functions are called at each event.
    virtual void SetDataFuncs(std::function<Value::Map()> getUserProps, std::function<std::string()> getUserId) = 0;
    virtual void ReportRevenue(const std::string& productId, double usdPrice, const std::string& receipt,
                               const std::string& receiptSignature) = 0;
    /// Never throws: errors are logged.
    virtual void ReportAll(const std::string& eventName, StatParams values) = 0;
    /// Reports to the attribution service only.
    virtual void ReportAppsFlyer(const std::string& eventName, const StatParams& values) = 0;
    virtual void ReportError(const std::exception&) = 0;
};

class IFpsProvider {
public:
    virtual ~IFpsProvider() = default;
    /// The mean since the last call.
    virtual float GetAndResetFrameMeanFps() = 0;
};
