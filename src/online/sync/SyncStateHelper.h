#pragma once

#include <optional>

#include "engine/data/Value.h"

struct PlayerState;

/// Functions for the time stamp of a player's state. It determines which of two states is newer.
struct SyncStateHelper {
    enum class EstimateResult { LocalNewer, RemoteNewer };
    /// Also returns `LocalNewer` if there is no remote state, or if both have the same stamp.
    static EstimateResult Estimate(const PlayerState& local, const std::optional<PlayerState>& remote);
    static void SetUpdateTimeStamp(PlayerState&, std::int64_t time);
    /// The name and the value of the record that contains the stamp.
    static std::pair<std::string, Value> GetTimeStampKPV(const PlayerState&);
};
