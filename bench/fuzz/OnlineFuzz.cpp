#include "fuzz/Fuzz.h"
#include "meta/notifications/NotificationData.h"
#include "online/account/HttpAccounts.h"
#include "online/backend/LeaderboardApi.h"
#include "online/backend/ProfileApi.h"

std::vector<FuzzTarget> OnlineTargets() {
    std::string week = R"("start_at":"2027-01-11T00:00:00Z","finish_at":"2027-01-18T01:00:00.250+01:00")";
    return {
        {"session", R"({"id":"7f","name":"Ann","session":"c0ffee"})", HttpAccounts::ReadSession},
        {"profile", R"({"id":"7f","public_name":"Ann","league":2})", ProfileApi::ReadProfile},
        {"leaderboard",
         R"({"items":[{"score":9,"position":1,"public_name":"Ann","is_you":true,"loot":"a"}],)" + week + "}",
         LeaderboardApi::ReadLeaderboard},
        {"loot", R"([{"id":3,"loot":"a","position":1,"score":9,"league_change_to":1,)" + week + "}]",
         LeaderboardApi::ReadLoot},
        {"win count", "12", LeaderboardApi::ReadWinCount},
        {"notification", R"({"Id":5,"Action":"OpenShopFree"})", NotificationPayload::Read},
    };
}
