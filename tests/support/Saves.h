#pragma once

#include "core/StartOptions.h"
#include "engine/world/Assets.h"

/// The state that the game itself has saved for a "middling" or a "far" player; a "new" one has nothing in his.
inline std::string SaveOf(const std::string& player) {
    if (player == "new") return "{}";
    std::vector<std::string> rest;
    auto tree = ReadStartOptions(0, nullptr, rest).engine.content.front().parent_path();
    return ReadTextFile(tree / "tests" / "saves" / (player + ".json"));
}
