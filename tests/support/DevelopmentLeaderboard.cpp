/*
 * Keeps one list of rows, sorted by week and then by falling score, and derives the rest from it.
 * Track changes the scores, then sorts and saves the list. Positions, leagues and rewards aren't
 * stored but follow from where a row stands, so the other methods rely on that order. A week is
 * finished once `now` lies in a later one.
 */
#include "support/DevelopmentLeaderboard.h"

#include <algorithm>

#include "engine/base/IsoTime.h"
#include "engine/base/Number.h"
#include "engine/data/Data.h"
#include "engine/data/Document.h"

// 1970 began on a Thursday, so its first Monday came four days later. Week 0 starts there.
constexpr std::int64_t weekLength = 7 * 86'400'000, firstMonday = 4 * 86'400'000;

static int WeekOf(std::int64_t time) {
    // For example, 1'800'000'000'000 is in week 2975: 1'799'654'400'000 / 604'800'000 is about
    // 2975.6, and the fraction is dropped.
    return int((time - firstMonday) / weekLength);
}
static std::string StartOf(int week) {
    return WriteIsoTime(firstMonday + week * weekLength);
}
static std::string LootOf(int position) {
    return position <= 3 ? "place" + std::to_string(position) : "";
}

DevelopmentLeaderboard::DevelopmentLeaderboard(const std::filesystem::path& folder, const DevelopmentAccounts& accounts)
    : files(folder), accounts(accounts) {
    // The file has the order in which Track sorted the rows, so they aren't sorted again.
    if (files.Exists("leaderboard.json")) Read(ParseJson(files.Read("leaderboard.json"), "leaderboard.json"), rows);
}

void DevelopmentLeaderboard::Save() {
    files.Write("leaderboard.json", WriteJson(Write(rows), true));
}

int DevelopmentLeaderboard::PositionOf(const Row& row) const {
    // The row must be an element of `rows`, not a copy, because its address gives its index. If
    // its week begins at index 2, the row at index 3 has position 2.
    return int(&row - &*std::ranges::find(rows, row.week, &Row::week)) + 1;
}

void DevelopmentLeaderboard::Track(const std::string& user, std::int64_t coins, std::int64_t now) {
    auto row = std::ranges::find_if(rows, [&](auto& row) { return row.week == WeekOf(now) && row.user == user; });
    if (row == rows.end()) row = rows.insert(row, {WeekOf(now), user});
    // Negative coins count as 0, so a score can't be lowered by a report.
    row->score = ToInt(row->score + std::max(0.0, double(coins)));
    // On equal scores, the stable sort leaves the player ahead who reached that score first.
    std::ranges::stable_sort(rows, {}, [](auto& row) { return std::pair(row.week, -row.score); });
    Save();
}

Value DevelopmentLeaderboard::Top(const std::string& user, std::int64_t now) const {
    Value::List items;
    for (auto& row : rows)
        if (row.week == WeekOf(now))
            items.push_back(Value::Map{{"score", row.score},
                                       {"position", PositionOf(row)},
                                       {"public_name", accounts.NameOf(row.user)},
                                       {"is_you", row.user == user},
                                       {"loot", LootOf(PositionOf(row))}});
    return Value::Map{{"items", items}, {"start_at", StartOf(WeekOf(now))}, {"finish_at", StartOf(WeekOf(now) + 1)}};
}

Value DevelopmentLeaderboard::GroupResults(const std::string& user, std::int64_t now) const {
    Value::List results;
    int league = 0;
    for (auto& row : rows) {
        if (row.user != user || row.week >= WeekOf(now)) continue;
        // Rows come oldest week first, so the league grows along the way. A first, a second and a
        // first place give 0 to 1, 1 to 1 and 1 to 2.
        int position = PositionOf(row), from = std::exchange(league, league + (position == 1));
        results.push_back(Value::Map{{"id", row.week},
                                     {"start_at", StartOf(row.week)},
                                     {"finish_at", StartOf(row.week + 1)},
                                     {"loot", row.taken ? Value() : LootOf(position)},
                                     {"position", position},
                                     {"score", row.score},
                                     {"league_change_from", from},
                                     {"league_change_to", league}});
    }
    return results;
}

int DevelopmentLeaderboard::WinCount(const std::string& user, std::int64_t now) const {
    return int(std::ranges::count_if(
        rows, [&](auto& row) { return row.user == user && row.week < WeekOf(now) && PositionOf(row) == 1; }));
}

bool DevelopmentLeaderboard::TakeLoot(const std::string& user, int week, std::int64_t now) {
    auto row = std::ranges::find_if(rows, [&](auto& row) { return row.week == week && row.user == user; });
    // In the running week, the position can still change, so there is no reward yet.
    if (row == rows.end() || week >= WeekOf(now) || row->taken || LootOf(PositionOf(*row)).empty()) return false;
    row->taken = true;
    Save();
    return true;
}
