#pragma once

#include "core/events/ReactiveProperty.h"
#include "online/backend/LeaderboardApi.h"

/// This week's leaderboard and the loot of earlier weeks, for views to subscribe to. What can't be refreshed keeps its
/// value.
class LeaderboardData : private RoutineOwner {
public:
    ReactiveProperty<int> Position, Score;
    ReactiveProperty<DateTime> ExpiresAt;
    ReactiveProperty<std::chrono::milliseconds> TotalDuration;
    ReactiveProperty<bool> Loading;  ///< the leaderboard is being loaded, and isn't requested again
    ReactiveProperty<std::vector<LeaderboardTopItem>> Top;
    ReactiveProperty<std::vector<LootItem>> Loot;
    Signal<> OnWinCountChanged;  ///< achievements use the count

    void GetLeaderboard() { Run(LoadTop()); }
    void GetLoot() { Run(LoadLoot()); }
    /// Updates the saved number of wins to the backend's.
    void UpdateWinCount() { Run(LoadWinCount()); }
    Task<bool> TakeLoot(int id) { return LeaderboardApi::TakeLoot(id); }

private:
    Routine LoadTop();
    Routine LoadLoot();
    Routine LoadWinCount();
};
