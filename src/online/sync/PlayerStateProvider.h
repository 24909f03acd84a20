#pragma once

#include "engine/base/Signal.h"
#include "online/sync/DataSyncModule.h"

class GameSettings;

/// Syncs the running game's state with the hosted database. A newer copy, from another device of the player, is taken
/// over while the game runs, and everything that shows heroes, resources or gear is notified.
class PlayerStateProvider {
public:
    PlayerStateProvider(PlayerState&, const GameSettings&);

    ::DataSyncModule DataSyncModule;
    /// Raised after the state was replaced and counters, heroes and gear have been updated. Screens must refresh.
    Signal<> OnReplaced;

    /// A newer state has replaced this device's, and the player hasn't been told yet.
    bool isReplacementUnreported = false;

    /// Copies another state into the one in use, whose address stays the same.
    void Replace(const PlayerState&);

private:
    void TakeOver(const PlayerState& newer);
    void Follow();

    PlayerState& state;
    const GameSettings& settings;
};
