#pragma once

#include "core/StartOptions.h"
#include "engine/world/Assets.h"

/// The saved state of a "middling" or a "far" player, as the game has written it, or an empty one for a "new" player.
inline std::string SaveOf(const std::string& player) {
    if (player == "new") return "{}";
    std::vector<std::string> rest;
    auto tree = ReadStartOptions(0, nullptr, rest).engine.content.front().parent_path();
    return ReadTextFile(tree / "tests" / "saves" / (player + ".json"));
}
