#include "online/backend/LeaderboardApi.h"

#include "engine/base/IsoTime.h"
#include "online/backend/Backend.h"
#include "settings/balance/DataReader.h"

namespace {

struct LeaderboardTopItemRaw {
    int score = 0, position = 0;
    std::string public_name;
    bool is_you = false;
    std::string loot;
    FIELDS(LeaderboardTopItemRaw, score, position, public_name, is_you, loot)
};

struct LeaderboardTopDTO {
    std::vector<LeaderboardTopItemRaw> items;
    std::string start_at, finish_at;
    FIELDS(LeaderboardTopDTO, items, start_at, finish_at)
};

struct LootItemRaw {
    int id = 0;
    std::string start_at, finish_at, loot;
    int position = 0, score = 0, league_change_from = 0, league_change_to = 0;
    FIELDS(LootItemRaw, id, start_at, finish_at, loot, position, score, league_change_from, league_change_to)
};

DateTime TimeOf(const std::string& text) {
    return DateTime(std::chrono::milliseconds(text.empty() ? 0 : ReadIsoTime(text)));
}

std::string TextOf(DateTime time) {
    return WriteIsoTime(time.time_since_epoch().count());
}

}  // namespace

LeaderboardTop LeaderboardApi::ReadLeaderboard(const std::string& answer) {
    auto raw = DataReader::Deserialize<LeaderboardTopDTO>(answer, "the leaderboard");
    LeaderboardTop top{{}, TimeOf(raw.start_at), TimeOf(raw.finish_at)};
    for (auto& item : raw.items)
        top.items.push_back({item.score, item.position, item.public_name, item.is_you, item.loot});
    return top;
}

int LeaderboardApi::ReadWinCount(const std::string& answer) {
    Value count = ParseJson(answer, "the count of wins");
    if (!count.IsInteger()) throw Error("the count of wins is no whole number");
    return ReadAs<int>(count);
}

std::vector<LootItem> LeaderboardApi::ReadLoot(const std::string& answer) {
    std::vector<LootItem> items;
    for (auto& raw : DataReader::Deserialize<std::vector<LootItemRaw>>(answer, "the leaderboard's loot"))
        if (!raw.loot.empty())
            items.push_back({raw.id, TimeOf(raw.start_at), TimeOf(raw.finish_at), raw.loot, raw.position, raw.score,
                             raw.league_change_from, raw.league_change_to});
    return items;
}

Task<> LeaderboardApi::Track(TrackData data) {
    Value body = Value::Map{{"coins", data.coins},
                            {"killed", data.killed},
                            {"keys", data.keys},
                            {"isWin", data.isWin},
                            {"isDungeon", data.isDungeon},
                            {"locationName", data.locationName},
                            {"startAt", TextOf(data.startAt)},
                            {"finishAt", TextOf(data.finishAt)}};
    BackendCall call{.method = "POST",
                     .path = "/track",
                     .failure = "Failed send leaderboard track",
                     .body = WriteJson(body),
                     .onlyStatusCounts = true};
    co_await TryAsk(call);
}

Task<LeaderboardTop> LeaderboardApi::GetLeaderboard() {
    BackendCall call{"GET", "/top", "Failed to get leaderboard"};
    std::string answer = co_await Ask(call);
    co_return ReadLeaderboard(answer);
}

Task<std::optional<int>> LeaderboardApi::GetWinCount() {
    BackendCall call{"GET", "/api/v1/win-count", "Failed to get win-count"};
    auto answer = co_await TryAsk(call);
    if (!answer) co_return std::nullopt;
    co_return ReadWinCount(*answer);
}

Task<std::vector<LootItem>> LeaderboardApi::GetLoot() {
    BackendCall call{"GET", "/api/v1/group-result", "Failed to get loot"};
    std::string answer = co_await Ask(call);
    co_return ReadLoot(answer);
}

Task<bool> LeaderboardApi::TakeLoot(int id) {
    BackendCall call{"POST", "/api/v1/group-result/" + std::to_string(id), "Failed to take loot"};
    auto answer = co_await TryAsk(call);
    co_return answer.has_value();
}
