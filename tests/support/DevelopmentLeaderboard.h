#pragma once

#include "engine/data/Type.h"
#include "support/DevelopmentAccounts.h"

/// The weekly leaderboards of the development server. They add up the coins of all reported battles,
/// from Monday to Sunday in UTC. After each week, the first three players get a reward, and the first
/// one is promoted to a higher league.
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
    std::vector<Row> rows;  // one row for each player and week, the best ones first
};
