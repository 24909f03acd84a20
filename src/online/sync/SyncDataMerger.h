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
    /// Copies the shared records of `newer` over those of `into`. If `newer` lacks an optional record, the selected
    /// hero or the list of heroes, the existing one stays. Any other record that `newer` lacks is reset to that of a
    /// new player.
    static void Merge(PlayerState& into, const PlayerState& newer);
    /// The records that are missing or different in the remote state. All records if there is no remote state.
    static Value::Map Diff(const PlayerState& local, const PlayerState* remote);
};
