#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/time/TimeUtils.h"
#include "engine/flow/Task.h"

/// The result of one battle, which counts for the weekly leaderboard.
struct TrackData {
    int coins = 0, killed = 0, keys = 0;
    bool isWin = false, isDungeon = false;
    std::string locationName;
    DateTime startAt, finishAt;
};

struct LeaderboardTopItem {
    int score = 0, position = 0;
    std::string publicName;
    bool isYou = false;
    std::string loot;
    bool operator==(const LeaderboardTopItem&) const = default;
};

struct LeaderboardTop {
    std::vector<LeaderboardTopItem> items;
    DateTime startAt, finishAt;
};

/// The player's reward for a past week.
struct LootItem {
    int id = 0;
    DateTime startAt, finishAt;
    std::string loot;
    int position = 0, score = 0, leagueChangeFrom = 0, leagueChangeTo = 0;
    bool operator==(const LootItem&) const = default;
};

/// The weekly leaderboard of the game's backend. All functions throw if there is no token, or if an answer can't be
/// read. GetLeaderboard() and GetLoot() also throw if the request fails.
class LeaderboardApi {
public:
    /// If the request fails, that is only logged.
    static Task<> Track(TrackData);
    static Task<LeaderboardTop> GetLeaderboard();
    /// Returns nothing if the request fails.
    static Task<std::optional<int>> GetWinCount();
    /// The rewards of past weeks that the player hasn't taken yet.
    static Task<std::vector<LootItem>> GetLoot();
    static Task<bool> TakeLoot(int id);

    static LeaderboardTop ReadLeaderboard(const std::string& answer);
    static int ReadWinCount(const std::string& answer);
    static std::vector<LootItem> ReadLoot(const std::string& answer);
};
