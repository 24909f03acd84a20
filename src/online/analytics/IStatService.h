#pragma once

#include <concepts>
#include <exception>
#include <functional>
#include <string>
#include <vector>

#include "engine/data/Value.h"

/// A parameter of an event. Its value is a text, an integer (for a flag, 1 or 0) or a floating-point number.
struct StatParam {
    StatParam(std::string name, std::string text) : Name(std::move(name)), Value(text), m_parameter(std::move(text)) {}
    StatParam(std::string name, std::integral auto number)
        : Name(std::move(name)), Value(std::to_string(std::int64_t(number))), m_parameter(std::int64_t(number)) {}
    StatParam(std::string name, double number);

    std::string Name;
    std::string Value;  ///< the value as text; a fraction has a decimal point in any language
    const ::Value& GetParameter() const { return m_parameter; }

private:
    ::Value m_parameter;
};
using StatParams = std::vector<StatParam>;

/// All reports to analytics are sent through this interface.
class IStatService {
public:
    virtual ~IStatService() = default;
    /// Sets the functions that are called for each event, to report the player's properties and id with it.
    virtual void SetDataFuncs(std::function<Value::Map()> getUserProps, std::function<std::string()> getUserId) = 0;
    virtual void ReportRevenue(const std::string& productId, double usdPrice, const std::string& receipt,
                               const std::string& receiptSignature) = 0;
    /// Never throws: errors are logged.
    virtual void ReportAll(const std::string& eventName, StatParams values) = 0;
    /// Reports only to the attribution service, which finds out how players came to the game.
    virtual void ReportAppsFlyer(const std::string& eventName, const StatParams& values) = 0;
    virtual void ReportError(const std::exception&) = 0;
};

class IFpsProvider {
public:
    virtual ~IFpsProvider() = default;
    /// The average frame rate since the last call.
    virtual float GetAndResetFrameMeanFps() = 0;
};
