#pragma once

#include <sstream>

#include "engine/Engine.h"
#include "engine/data/Document.h"
#include "engine/services/AnalyticsFile.h"
#include "engine/system/Files.h"

/// All events that the game has reported to one of the analytics services. They are read from the
/// file that contains all reports.
inline std::vector<Value> Reports(const char* kit = "hosted") {
    std::vector<Value> events;
    std::istringstream lines(Engine::Files().Read(AnalyticsFile::fileName));
    for (std::string line; std::getline(lines, line);)
        if (Value call = ParseJson(line, "a report"); call["kit"] == kit && call["call"] == "event")
            events.push_back(call);
    return events;
}

/// The values of a text parameter in all events with this name, in the order in which they were reported.
inline std::vector<std::string> Reported(const char* event, const char* parameter) {
    std::vector<std::string> texts;
    for (auto& report : Reports())
        if (report["event"] == event) texts.push_back(report["parameters"][parameter].AsText());
    return texts;
}
