#pragma once

#include "engine/base/Signal.h"
#include "online/sync/DataSyncModule.h"

class GameSettings;

/// Keeps the running game's state in step with the hosted database. A newer copy, from another device of the player, is
/// taken over while the game goes on: whoever shows heroes, resources or gear hears of it.
class PlayerStateProvider {
public:
    PlayerStateProvider(PlayerState&, const GameSettings&);

    ::DataSyncModule DataSyncModule;
    /// The state is another one now, and counters, heroes and gear have followed. A screen shows itself anew.
    Signal<> OnReplaced;

    /// A newer state has taken the place of this device's, and the player doesn't know yet.
    bool isTakeOverUntold = false;

    /// Writes another state into the one that is played, whose address everybody keeps.
    void Replace(const PlayerState&);

private:
    void TakeOver(const PlayerState& newer);
    void Follow();

    PlayerState& state;
    const GameSettings& settings;
};
