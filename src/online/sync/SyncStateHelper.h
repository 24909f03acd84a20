#pragma once

#include <optional>

#include "engine/data/Value.h"

struct PlayerState;

/// Works with the time stamp of a player's state, which tells the newer of two states.
struct SyncStateHelper {
    enum class EstimateResult { LocalNewer, RemoteNewer };
    /// `LocalNewer` also when there is no remote state, or when both have the same stamp.
    static EstimateResult Estimate(const PlayerState& local, const std::optional<PlayerState>& remote);
    static void SetUpdateTimeStamp(PlayerState&, std::int64_t time);
    /// The name and the value of the record that has the stamp.
    static std::pair<std::string, Value> GetTimeStampKPV(const PlayerState&);
};
