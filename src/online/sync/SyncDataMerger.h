#pragma once

#include <string>
#include <vector>

#include "engine/data/Value.h"

struct PlayerState;

/// Handles the part of the state that all devices of the player share, which is everything except
/// `settingsData` and `idleRewardsData`. Records that only a newer version of the game knows are copied from
/// the database, but never changed there.
class SyncDataMerger {
public:
    static std::vector<std::string> GetControlledKeys();
    /// All shared records in this state.
    static Value::Map GetSyncPartPlayerState(const PlayerState&);
    /// Copies the shared records of `newer` into the existing ones. Records that `newer` doesn't contain stay as they
    /// are, except for those that are empty for a new player too: these are reset.
    static void Merge(PlayerState& into, const PlayerState& newer);
    /// The records that are missing or different in the remote state. All records if there is no remote state.
    static Value::Map Diff(const PlayerState& local, const PlayerState* remote);
};
