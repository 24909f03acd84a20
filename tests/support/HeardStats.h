/*
 * Turns reports into lines of text, in the order of the calls, and keeps them until a test takes
 * them.
 */
#pragma once

#include "online/analytics/IStatService.h"

/// Records the reports of a StatModule. Each is a line such as "ad_view status=1 trigger=revive".
class HeardStats : public IStatService {
public:
    // Also empties the list, so the next call returns only what was reported in between.
    std::vector<std::string> Take() { return std::exchange(lines, {}); }

    void SetDataFuncs(std::function<Value::Map()>, std::function<std::string()>) override {}
    void ReportAll(const std::string& eventName, StatParams values) override { Hear(eventName, values); }
    void ReportAppsFlyer(const std::string& eventName, const StatParams& values) override {
        Hear("attribution " + eventName, values);
    }
    // The product becomes the name of the only value, as in "revenue gems=" followed by the price.
    // The last two texts are left out.
    void ReportRevenue(const std::string& productId, double usdPrice, const std::string&, const std::string&) override {
        Hear("revenue", {{productId, usdPrice}});
    }
    void ReportError(const std::exception& error) override { lines.push_back(std::string("error ") + error.what()); }

private:
    void Hear(std::string line, const StatParams& values) {
        for (auto& value : values) line += " " + value.Name + "=" + value.Value;
        lines.push_back(line);
    }
    std::vector<std::string> lines;
};
