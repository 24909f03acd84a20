#pragma once

#include <functional>
#include <string>
#include <vector>

/// Something that reads bytes from outside, and bytes that it understands. Whatever it is given, it may only throw.
struct FuzzTarget {
    std::string name;
    std::string good;
    std::function<void(const std::string&)> read;
};

std::vector<FuzzTarget> SettingsTargets();
std::vector<FuzzTarget> StateTargets();
std::vector<FuzzTarget> MapTargets();
std::vector<FuzzTarget> OnlineTargets();
