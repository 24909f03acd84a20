#pragma once

#include <functional>
#include <string>
#include <vector>

#include "settings/balance/DataReader.h"

/// A function that reads data from outside, and valid examples of such data. It may throw for invalid data, but must
/// not crash.
struct FuzzTarget {
    std::string name;
    std::vector<std::string> seeds;
    std::function<void(const std::string&)> read;
};

template <class Record>
void ReadRecord(const std::string& text) {
    DataReader::Deserialize<Record>(text);
}

std::vector<FuzzTarget> SettingsTargets();
std::vector<FuzzTarget> StateTargets();
std::vector<FuzzTarget> MapTargets();
std::vector<FuzzTarget> OnlineTargets();
