#pragma once

#include <string>
#include <vector>

#include "engine/data/Value.h"

struct PlayerState;

/// What the devices of one player share: every record of the state but `settingsData` and `idleRewardsData`. Records
/// that only a newer version knows are taken from the hosted copy, and never changed there.
class SyncDataMerger {
public:
    static std::vector<std::string> GetControlledKeys();
    /// Those of them that this state has.
    static Value::Map GetSyncPartPlayerState(const PlayerState&);
    /// Takes over what a newer state has, into the existing records. What it lacks stays as it is, unless a new player
    /// has it too: that starts anew.
    static void Merge(PlayerState& into, const PlayerState& newer);
    /// The records that the remote state lacks or holds differently; all, when there is none.
    static Value::Map Diff(const PlayerState& local, const PlayerState* remote);
};
