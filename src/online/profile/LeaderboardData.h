#pragma once

#include "core/events/ReactiveProperty.h"
#include "online/backend/LeaderboardApi.h"

/// The week's table and the loot of earlier ones, for views to follow. What a refresh can't get stays as it was.
class LeaderboardData : private RoutineOwner {
public:
    ReactiveProperty<int> Position, Score;
    ReactiveProperty<DateTime> ExpiresAt;
    ReactiveProperty<std::chrono::milliseconds> TotalDuration;
    ReactiveProperty<bool> Loading;  ///< the table; meanwhile it isn't asked for again
    ReactiveProperty<std::vector<LeaderboardTopItem>> Top;
    ReactiveProperty<std::vector<LootItem>> Loot;
    Signal<> OnWinCountChanged;  ///< achievements count on it

    void GetLeaderboard() { Run(LoadTop()); }
    void GetLoot() { Run(LoadLoot()); }
    /// Brings the saved count of wins in step with the backend's.
    void UpdateWinCount() { Run(LoadWinCount()); }
    Task<bool> TakeLoot(int id) { return LeaderboardApi::TakeLoot(id); }

private:
    Routine LoadTop();
    Routine LoadLoot();
    Routine LoadWinCount();
};
