#pragma once

#include <optional>

#include "engine/data/Value.h"

struct PlayerState;

/// The time stamp of a player's state, by which a sync tells the newer of two.
struct SyncStateHelper {
    enum class EstimateResult { LocalNewer, RemoteNewer };
    /// The local one also holds when there is no other, or when both bear the same stamp.
    static EstimateResult Estimate(const PlayerState& local, const std::optional<PlayerState>& remote);
    static void SetUpdateTimeStamp(PlayerState&, std::int64_t time);
    /// The record that carries the stamp: its name, and what it holds.
    static std::pair<std::string, Value> GetTimeStampKPV(const PlayerState&);
};
