/*
 * Turns analytics calls into lines of JSON and appends them to a file through Engine::Files.
 * SetUser and SetProperties write nothing; they keep values that Report adds to each later event.
 */
#include "engine/services/AnalyticsFile.h"

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/data/Document.h"
#include "engine/system/Files.h"

void AnalyticsFile::Start(const std::string&, const Value::Map& options) {
    WriteLine("start", {{"options", options}});
}

void AnalyticsFile::SetProperties(const Value::Map& changed) {
    for (auto& [name, value] : changed) properties.Set(name, value);
}

void AnalyticsFile::Report(const std::string& event, Value::Map parameters) {
    WriteLine("event",
              {{"event", event}, {"parameters", std::move(parameters)}, {"user", user}, {"properties", properties}});
}

// Leaves out the receipt and signature, which must never be logged.
void AnalyticsFile::ReportRevenue(const Revenue& revenue) {
    WriteLine("revenue", {{"product", revenue.product}, {"quantity", revenue.quantity}, {"dollars", revenue.dollars}});
}

void AnalyticsFile::ReportError(const std::string& what) {
    WriteLine("error", {{"what", what}});
}

// Puts time, kit and call in front of the members that the caller gives.
void AnalyticsFile::WriteLine(const char* call, Value::Map members) const {
    members.insert(members.begin(), {{"time", Engine::Time().WallClock()}, {"kit", kit}, {"call", call}});
    Engine::Files().Append(fileName, WriteJson(std::move(members)) + "\n", limit);
}
