#pragma once

#include <string>
#include <vector>

#include "engine/data/Value.h"

struct PlayerState;

/// The part of the state that the player's devices share: every record but `settingsData` and `idleRewardsData`.
/// Records that only a newer version of the game knows are taken from the hosted copy, and never changed there.
class SyncDataMerger {
public:
    static std::vector<std::string> GetControlledKeys();
    /// The shared records that this state has.
    static Value::Map GetSyncPartPlayerState(const PlayerState&);
    /// Copies the shared records of a newer state into the existing ones. Records that `newer` lacks stay as they are,
    /// except for empty ones that a new player has too: these are reset.
    static void Merge(PlayerState& into, const PlayerState& newer);
    /// The records that the remote state lacks or that differ there; all records when there is no remote state.
    static Value::Map Diff(const PlayerState& local, const PlayerState* remote);
};
