#pragma once

#include "online/sync/DataSyncModule.h"

class GameSettings;

/// Keeps the running game's state in step with the hosted database. A newer copy, from another device of the player, is
/// taken over while the game goes on: whoever shows heroes, resources or gear hears of it.
class PlayerStateProvider {
public:
    PlayerStateProvider(PlayerState&, const GameSettings&);

    ::DataSyncModule DataSyncModule;

private:
    void TakeOver(const PlayerState& newer);

    PlayerState& state;
    const GameSettings& settings;
};
