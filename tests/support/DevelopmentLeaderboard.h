#pragma once

#include "engine/data/Type.h"
#include "support/DevelopmentAccounts.h"

/// The weekly leaderboards of the development server: they count the coins of all tracked battles, from Monday to
/// Sunday in UTC. The first three players of a finished week get loot, and the first one rises by a league.
class DevelopmentLeaderboard {
public:
    DevelopmentLeaderboard(const std::filesystem::path& folder, const DevelopmentAccounts&);

    void Track(const std::string& user, std::int64_t coins, std::int64_t now);
    Value Top(const std::string& user, std::int64_t now) const;
    Value GroupResults(const std::string& user, std::int64_t now) const;
    int WinCount(const std::string& user, std::int64_t now) const;
    bool TakeLoot(const std::string& user, int week, std::int64_t now);

private:
    struct Row {
        int week = 0;
        std::string user;
        int score = 0;
        bool taken = false;
        FIELDS(Row, week, user, score, taken)
    };
    int PositionOf(const Row&) const;
    void Save();

    Files files;
    const DevelopmentAccounts& accounts;
    std::vector<Row> rows;  // by week, the best first
};
