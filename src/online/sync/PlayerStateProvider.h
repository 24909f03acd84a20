#pragma once

#include "engine/base/Signal.h"
#include "online/sync/DataSyncModule.h"

class GameSettings;

/// Syncs the state of the running game with the hosted database. If another device of the player has uploaded a newer
/// state, that replaces the current one, and everything that shows heroes, resources or gear is notified.
class PlayerStateProvider {
public:
    PlayerStateProvider(PlayerState&, const GameSettings&);

    ::DataSyncModule DataSyncModule;
    /// Raised after the state was replaced, and resources, heroes and gear were updated.
    /// Screens must refresh their views.
    Signal<> OnReplaced;

    /// True if a newer state has replaced what was played on this device and not uploaded, and the player hasn't been
    /// told yet.
    bool isReplacementUnreported = false;

    /// Copies `other` into the current state, whose address stays the same.
    void Replace(const PlayerState&);

private:
    void TakeOver(const PlayerState& newer);
    void Follow();

    PlayerState& state;
    const GameSettings& settings;
};
