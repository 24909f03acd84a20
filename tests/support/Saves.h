#pragma once

#include "core/StartOptions.h"
#include "engine/world/Assets.h"

/// The save of a player who has played the game for a while ("middling") or for long ("far"). It was written by the
/// game itself. For a "new" player, it is empty.
inline std::string SaveOf(const std::string& player) {
    if (player == "new") return "{}";
    std::vector<std::string> rest;
    auto tree = ReadStartOptions(0, nullptr, rest).engine.content.front().parent_path();
    return ReadTextFile(tree / "tests" / "saves" / (player + ".json"));
}
