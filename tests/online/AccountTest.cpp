/*
 * Runs the game's sign-in, sync, profile and leaderboard code against a development server in the
 * same process, which keeps its data as files in a temporary folder. A fake game service on the
 * device hands out codes for the profile "ann", and a second account object plays another device.
 * Tests prepare the server's files, clock or faults, call SignIn, let the engine run until a
 * request is finished, and then compare the game's state with the files. The clocks of the server,
 * the device and the game's trusted time can be set apart.
 */
#include "core/time/TimeUtils.h"
#include "engine/base/IsoTime.h"
#include "engine/base/Time.h"
#include "engine/system/Device.h"
#include "engine/system/Http.h"
#include "engine/system/Preferences.h"
#include "online/SignInAt.h"
#include "online/account/HttpAccounts.h"
#include "online/backend/ProfileApi.h"
#include "online/profile/LeaderboardData.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/balance/DataReader.h"
#include "state/StateGame.h"
#include "support/DevelopmentServer.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Stands in for the device's game service. A refusal gives no code at all, while a stale code is
// one that the server doesn't accept; the two take different paths through the sign-in.
struct ProfileOnDevice : IGameService {
    explicit ProfileOnDevice(DevelopmentServer& server) : server(server) {}
    Task<std::optional<std::string>> Authenticate() override {
        // The answer comes a frame later, so callers have to cope with waiting.
        co_await NextFrame();
        if (refuses) co_return std::nullopt;
        co_return isStale ? "stale" : server.IssueCode("ann");
    }
    // Gives a fresh code whatever the two flags say.
    Task<std::string> AnotherCode() override { co_return server.IssueCode("ann"); }
    DevelopmentServer& server;
    bool refuses = false, isStale = false;
};

class AccountTest : public StateGame {
protected:
    AccountTest() {
        SetClocks(start);
        FirebaseAccount::SetGameService(gameService);
    }
    // Sets the server's clock, the device's clock and the trusted time to the same moment. The
    // trusted time is read from the device's clock, so that one must be set first. Tests that want
    // the clocks to differ set one of them directly.
    void SetClocks(std::int64_t time) {
        Engine::Time().SetWallClock(development.clock = time);
        TimeUtils::SetTrustedUTCNow(TimeUtils::NowDateTime());
    }
    void SignIn() { SignInAt(development.server.Address(), engine); }
    std::string Token() { return Finish(FirebaseAccount::GetAPIToken(), engine); }
    /// The id of the user who owns the profile "ann". To find it, signs in with this profile on another device.
    std::string Ann() { return Finish(elsewhere.SignInWithCode(development.IssueCode("ann")), engine).id; }
    // Sends a request past the game's own account code, so a test can choose the token freely and
    // see the bare status. With an empty token the header is still there, but holds no token.
    int StatusOf(const char* method, const std::string& path, const std::string& token, std::string body = "") {
        HttpRequest request{development.server.Address() + path, method, body, {{"Authorization", "Bearer " + token}}};
        return Finish(Engine::Http().Send(request), engine).status;
    }
    // Reads the server's file instead of asking the game, so it shows what really arrived.
    int HostedCoins(const std::string& user) {
        return DataReader::Deserialize<ResourcesData>(ReadTextFile(served.path / "users" / user / "resources")).coins;
    }
    // The second gives the scheduled sync time to reach the server.
    void Save(float coins) {
        Runtime::ResourceSettings().coins->SetValue(coins);
        Runtime::PlayerStateProvider().DataSyncModule.SyncSchedule();
        engine.Seconds(1);
    }

    // Both are in milliseconds.
    static constexpr std::int64_t start = 1'800'000'000'000, hour = 3'600'000;  // a Friday
    // The order matters: the server is built on the folder, and the game service and the other
    // device are built on the server.
    Folder served;
    DevelopmentServer development{served.path};
    std::shared_ptr<ProfileOnDevice> gameService = std::make_shared<ProfileOnDevice>(development);
    HttpAccounts elsewhere{development.server.Address()};
};

}  // namespace

TEST_F(AccountTest, TheGameServiceSignsThePlayerInAndLoadsThePrivateRecord) {
    // Asked for before the game signs in, because the private record must be stored under the id
    // before it is loaded.
    std::string ann = Ann();
    served.Write("readonly-users/" + ann, R"({"is_debug": true, "league": 3})");
    SignIn();
    EXPECT_EQ(FirebaseAccount::userId, ann);
    EXPECT_EQ(FirebaseAccount::StoredSocialAuthStatus(), SocialAuthStatus::Enabled);
    EXPECT_EQ(FirebaseAccount::privateUserState.league, 3);
    EXPECT_EQ(state->first_open_time, start / 1000) << "the registry stood already, as after a late sign-in";

    // A record cut off in the middle is read as a default one, with is_debug false, and doesn't
    // throw.
    served.Write("readonly-users/" + ann, R"({"is_debug": tr)");
    EXPECT_FALSE(Finish(FirebaseAccount::GetPrivateUserStateFromRemoteConfig(ann), engine).is_debug);
}

TEST_F(AccountTest, AStaleCodeLeavesTheDevicesOwnUser) {
    gameService->isStale = true;
    SignIn();
    EXPECT_TRUE(FirebaseAccount::fulled_initialized);
    // The stale code must not lead to Ann's user, nor may the device's id serve as the user's.
    EXPECT_NE(FirebaseAccount::userId, Ann());
    EXPECT_NE(FirebaseAccount::userId, Engine::Device().Id());
}

TEST_F(AccountTest, ARefusedGameServiceIsSkippedUntilThePlayerLinksIt) {
    // This stored value reads as Disabled, so SignIn doesn't ask the game service, although it
    // would answer.
    Engine::Preferences().Set("auth.social.enabled", 2);
    SignIn();
    std::string user = FirebaseAccount::userId;
    EXPECT_EQ(FirebaseAccount::StoredSocialAuthStatus(), SocialAuthStatus::Disabled);
    Finish(FirebaseAccount::LinkAccount(), engine);
    EXPECT_EQ(FirebaseAccount::StoredSocialAuthStatus(), SocialAuthStatus::Enabled);
    // Linking gave the profile to the user that the device already had. After unlinking, the same
    // profile leads to a different user.
    EXPECT_EQ(Ann(), user);
    Finish(FirebaseAccount::UnlinkPlayGames(), engine);
    EXPECT_NE(Ann(), user);
}

TEST_F(AccountTest, LinkingAnotherUsersProfileLoadsTheirStateWhateverTheStamps) {
    std::string ann = Ann();
    served.Write("users/" + ann + "/resources", R"({"coins": 9000})");
    // This stamp is far older than the state on the device. A choice by stamps would keep the
    // device's 10 or 20 coins, but after a change of user the new user's state must win.
    served.Write("users/" + ann + "/miscData", R"({"stateTimeStamp": 5})");
    gameService->refuses = true;
    SignIn();
    std::string before = FirebaseAccount::userId;
    Save(10);
    // Not synced yet. The last check finds these 20 under the former user, so linking must save
    // them before it switches.
    Runtime::ResourceSettings().coins->SetValue(20);

    gameService->refuses = false;
    Finish(FirebaseAccount::LinkAccount(), engine);
    engine.Seconds(1);
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("wasn't linked")));
    EXPECT_EQ(FirebaseAccount::userId, ann);
    EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), 9000);
    // From here on saving goes to Ann's node and leaves the former user's alone.
    Save(9001);
    EXPECT_EQ(HostedCoins(ann), 9001);
    EXPECT_EQ(HostedCoins(before), 20);
}

TEST_F(AccountTest, ATokenIsRenewedByTrustedTimeOrWhenItIsRefused) {
    // Only the device's clock moves, so an expiry reckoned from it would be a day off.
    Engine::Time().SetWallClock(start + 24 * hour);  // the clock of this device is ahead
    SignIn();
    std::string first = Token();
    auto fetched = TimeUtils::trustedUTCNow().time_since_epoch().count();
    // The token counts as fresh for 3589 seconds and as expired at 3590, ten seconds before the
    // hour is full.
    SetClocks(fetched + 3'589'000);
    EXPECT_FALSE(FirebaseAccount::IsTokenExpired());
    SetClocks(fetched + 3'590'000);
    EXPECT_NE(Token(), first);

    Save(1);
    // The server now refuses the token, while the game still takes it for fresh. The save arrives
    // only if the refusal leads to a new token and a second try.
    development.clock += 2 * hour;  // the game doesn't notice this, because it gets no network time
    Save(2);
    EXPECT_EQ(HostedCoins(FirebaseAccount::userId), 2);
}

TEST_F(AccountTest, NothingIsSyncedForAnAnonymousUser) {
    gameService->refuses = true;
    // With the game service refusing as well, no way to sign in is left.
    development.fault = DevelopmentServer::Fault::Fails;
    SignIn();
    EXPECT_THAT(engine.TakeErrors(), ElementsAre("Failed to get auth token 500:something broke"));
    development.fault = DevelopmentServer::Fault::None;
    // Once the server is back, a request gets its token and a profile. The game still has no
    // userId, and without one a save must not create anything on the server.
    EXPECT_NE(Finish(ProfileApi::GetProfile(), engine).id, "");
    Save(5);
    EXPECT_EQ(FirebaseAccount::userId, "");
    EXPECT_FALSE(std::filesystem::exists(served.path / "users"));
}

TEST_F(AccountTest, TheServerDeniesAccessToAnotherUsersNode) {
    gameService->refuses = true;
    SignIn();
    std::string me = FirebaseAccount::userId, ann = Ann(), token = Token();
    EXPECT_EQ(StatusOf("PUT", "/users/" + me + "/level", token, "1"), 200);
    EXPECT_EQ(StatusOf("GET", "/readonly-users/" + me, token), 200);
    // The player may read this record but not write it.
    EXPECT_EQ(StatusOf("PUT", "/readonly-users/" + me, token, "{}"), 403);
    // Besides another user's nodes, these try an id that merely begins with the player's own, the
    // list of users, and a doubled slash that could slip past a comparison of paths.
    for (auto& path :
         {"/users/" + ann, "/readonly-users/" + ann, "/users/" + me + "0", std::string("/users"), "//users/" + ann})
        EXPECT_EQ(StatusOf("GET", path, token), 403) << path;
    EXPECT_EQ(StatusOf("GET", "/private/accounts.json", token), 404);
    // No token and a made-up one get 401, unlike a good token at the wrong place, which gets 403.
    for (auto& bad : {std::string(), Engine::Device().Id()}) EXPECT_EQ(StatusOf("GET", "/users/" + me, bad), 401);
    // An hour ends the token for the server, whether it comes in the header or in the query.
    development.clock += hour;
    EXPECT_EQ(StatusOf("GET", "/users/" + me, token), 401);
    EXPECT_EQ(StatusOf("GET", "/top?access_token=" + token, ""), 401);
}

TEST_F(AccountTest, AWeekOfBattlesEndsInLootThatIsTakenOnce) {
    SignIn();
    Finish(elsewhere.SignInAnonymously(), engine);
    // The rival has 50 coins. The player's two tracks of 30 make 60, which puts the player first.
    StatusOf("POST", "/track?access_token=" + Finish(elsewhere.FreshToken(), engine), "", R"({"coins": 50})");
    TrackData battle;
    battle.coins = 30;
    for (int i = 0; i < 2; ++i) Finish(LeaderboardApi::Track(battle), engine);
    // The outer spaces are trimmed, and the quotes must survive the way through JSON.
    Finish(ProfileApi::ChangeName(" Ann \"A\" "), engine);
    auto& data = Runtime::LeaderboardData();
    data.GetLeaderboard();
    EXPECT_TRUE(data.Loading.Value());
    engine.Frames(5);
    ASSERT_EQ(data.Top.Value().size(), 2);
    EXPECT_EQ(data.Top.Value()[0], (LeaderboardTopItem{60, 1, "Ann \"A\"", true, "place1"}));
    EXPECT_EQ(data.Score.Value(), 60);
    EXPECT_EQ(data.TotalDuration.Value(), std::chrono::weeks(1));
    // With the offset of an hour and a half taken off, this is midnight in UTC at the start of
    // Monday, the first one after the Friday on which the test begins.
    EXPECT_EQ(data.ExpiresAt.Value().time_since_epoch().count(), ReadIsoTime("2027-01-18T01:30:00.000+01:30"));

    // The loot exists only once the week is over.
    SetClocks(start + 7 * 24 * hour);
    data.GetLoot();
    data.UpdateWinCount();
    engine.Frames(10);
    EXPECT_EQ(state->statisticData->winLeaderBoardCount, 1);
    int week = data.Loot.Value().at(0).id;
    EXPECT_TRUE(Finish(data.TakeLoot(week), engine));
    // A second claim is turned down, and the server no longer lists the loot.
    EXPECT_FALSE(Finish(data.TakeLoot(week), engine));
    EXPECT_THAT(Finish(LeaderboardApi::GetLoot(), engine), ElementsAre());
}

TEST_F(AccountTest, AFaultyServerLeavesTheLeaderboardThatTheGameHas) {
    using Fault = DevelopmentServer::Fault;
    SignIn();
    auto& data = Runtime::LeaderboardData();
    // Values that the game holds from before. No failed answer may reset or empty them.
    data.Score.SetValue(7);
    data.Loot.SetValue({LootItem()});
    state->statisticData->winLeaderBoardCount = 4;
    for (auto fault : {Fault::HangsUp, Fault::FallsSilent, Fault::Fails, Fault::AnswersGarbage}) {
        SCOPED_TRACE(int(fault));
        development.fault = fault;
        // The short limit keeps the silent server from holding up the test. For the other faults
        // the limit is long, so that it isn't what ends the request.
        Engine::Http().silenceLimit = fault == Fault::FallsSilent ? 0.05 : 60;
        data.GetLeaderboard();
        data.GetLoot();
        data.UpdateWinCount();
        Finish(LeaderboardApi::Track({}), engine);
        if (fault != Fault::AnswersGarbage) EXPECT_FALSE(Finish(data.TakeLoot(1), engine));
        // Profile and sign-in calls pass the failure on to their caller, while the leaderboard
        // calls above swallow it.
        EXPECT_ANY_THROW(Finish(ProfileApi::GetProfile(), engine));
        EXPECT_ANY_THROW(Finish(ProfileApi::ChangeName("Ann"), engine));
        EXPECT_ANY_THROW(Finish(elsewhere.SignInAnonymously(), engine));
        engine.TakeErrors();
        // Loading must also end after a failure, or it would stay on for good.
        EXPECT_FALSE(data.Loading.Value());
        EXPECT_EQ(data.Score.Value(), 7);
        EXPECT_EQ(data.Loot.Value().size(), 1);
        EXPECT_EQ(state->statisticData->winLeaderBoardCount, 4);
    }
}
