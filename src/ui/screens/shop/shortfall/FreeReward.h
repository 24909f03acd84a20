#pragma once

#include <functional>
#include <optional>

/// A reward of the menu that the player can take now, for free. Most of them contain coins.
struct FreeReward {
    const char* term;  ///< tells the player that it waits for him
    std::function<void()> open;

    /// The first one that waits. Empty during a battle.
    static std::optional<FreeReward> Next();
};
