#pragma once

#include "engine/services/Services.h"

/// Writes all reports to a file in the player's folder instead of sending them. Each report is a line of JSON, which
/// also names the analytics service for which it is meant.
class AnalyticsFile : public IAnalytics {
public:
    static constexpr const char* fileName = "analytics.jsonl";
    static constexpr std::size_t limit = 5'000'000;

    explicit AnalyticsFile(std::string kit) : kit(std::move(kit)) {}

    void Start(const std::string& key, const Value::Map& options) override;
    void SetUser(const std::string& id) override { user = id; }
    void SetProperties(const Value::Map&) override;
    void Report(const std::string& event, Value::Map parameters) override;
    void ReportRevenue(const Revenue&) override;
    void ReportError(const std::string& what) override;

private:
    void WriteLine(const char* call, Value::Map members) const;

    std::string kit, user;
    Value properties = Value::Map();
};
