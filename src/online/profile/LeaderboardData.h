#pragma once

#include "core/events/ReactiveProperty.h"
#include "online/backend/LeaderboardApi.h"

/// This week's leaderboard, and the player's rewards for earlier weeks. Views can subscribe to them. If a
/// request fails, the old values stay.
class LeaderboardData : private RoutineOwner {
public:
    ReactiveProperty<int> Position, Score;
    ReactiveProperty<DateTime> ExpiresAt;
    ReactiveProperty<std::chrono::milliseconds> TotalDuration;
    ReactiveProperty<bool> Loading;  ///< while this is true, the leaderboard isn't requested again
    ReactiveProperty<std::vector<LeaderboardTopItem>> Top;
    ReactiveProperty<std::vector<LootItem>> Loot;
    Signal<> OnWinCountChanged;  ///< raised for the achievements that depend on the number of wins

    void GetLeaderboard() { Run(LoadTop()); }
    void GetLoot() { Run(LoadLoot()); }
    /// Reads the number of wins from the backend, and saves it.
    void UpdateWinCount() { Run(LoadWinCount()); }
    Task<bool> TakeLoot(int id) { return LeaderboardApi::TakeLoot(id); }

private:
    Routine LoadTop();
    Routine LoadLoot();
    Routine LoadWinCount();
};
