#include "online/profile/LeaderboardData.h"

#include <algorithm>

#include "core/Runtime.h"
#include "state/records/PlayerState.h"

Routine LeaderboardData::LoadTop() {
    if (Loading.Value()) co_return;
    Loading.SetValue(true);
    try {
        auto top = co_await LeaderboardApi::GetLeaderboard();
        if (auto you = std::ranges::find_if(top.items, &LeaderboardTopItem::isYou); you != top.items.end()) {
            Score.SetValue(you->score);
            Position.SetValue(you->position);
        }
        Top.SetValue(top.items);
        TotalDuration.SetValue(top.finishAt - top.startAt);
        ExpiresAt.SetValue(top.finishAt);
    } catch (const std::exception& error) {
        Log::Warning(error.what());
    }
    Loading.SetValue(false);
}

Routine LeaderboardData::LoadLoot() {
    try {
        auto loot = co_await LeaderboardApi::GetLoot();
        Loot.SetValue(loot);
    } catch (const std::exception& error) {
        Log::Warning(error.what());
    }
}

Routine LeaderboardData::LoadWinCount() {
    try {
        auto count = co_await LeaderboardApi::GetWinCount();
        int& saved = Runtime::PlayerState().statisticData->winLeaderBoardCount;
        if (count && std::exchange(saved, *count) != *count) OnWinCountChanged.Raise();
    } catch (const std::exception& error) {
        Log::Warning(std::string("Cant get win count: ") + error.what());
    }
}
