/*
 * Runs the whole game without a window of its own tests' making: Start() builds a fresh engine on
 * a device folder that outlives it, so calling it again acts like the next launch of the same
 * installation. Tests prepare saves, downloads or a local development server, let simulated time
 * pass, and then look at the active scene, the texts on screen, the logged errors and the files.
 * TwoDevices adds a hosted state that is newer than the local one, to check which of them wins and
 * that the loser is kept. Files on the device are mostly edited between two starts, and objects
 * taken from a running game are stale after the next Start().
 */
#include <sys/stat.h>

#include "app/Game.h"
#include "app/Initialization.h"
#include "app/SimpleSceneInitServices.h"
#include "app/StaticDisposer.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/SceneChanger.h"
#include "core/StartOptions.h"
#include "core/events/EventService.h"
#include "core/loading/LoadingListener.h"
#include "engine/data/Document.h"
#include "engine/system/GameInfo.h"
#include "engine/system/Http.h"
#include "engine/system/Preferences.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Scenes.h"
#include "engine/world/Types.h"
#include "engine/world/World.h"
#include "online/account/FirebaseAccount.h"
#include "settings/balance/DataReader.h"
#include "settings/bundles/AssetLookup.h"
#include "settings/bundles/PlayModeSettings.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"
#include "support/DevelopmentServer.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

/// Starts the whole game from its first scene. The save stays on the device for the next start.
struct StartTest : testing::Test {
    // Declared before the engine, so it is destroyed after it, and it stays the same through
    // repeated calls of Start().
    Folder device;
    std::unique_ptr<TestEngine> test;

    // With onboarding passed, a start leads to the menu. Tests that need a new player remove this
    // file first.
    StartTest() { device.Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true}})"); }
    ~StartTest() override {
        // The engine goes first, while the options it was started with are still current.
        test.reset();
        StartOptions::SetCurrent({});
    }

    // The old engine is torn down before the new options are set. With 0 seconds the call returns
    // right after the first scene is loaded, so a test can still step in before the loading goes
    // on.
    void Start(const std::string& server = "", double seconds = 1) {
        test.reset();
        std::vector<std::string> rest;
        auto options = ReadStartOptions(0, nullptr, rest);
        options.engine.data = device.path;
        // A local address keeps the tests from depending on a time server in the network.
        options.timeServer = "127.0.0.1:1";
        options.server = server;
        options.flags = options.engine.content[0].parent_path() / "tests/content/NoGuide.json";
        StartOptions::SetCurrent(options);
        test = std::make_unique<TestEngine>(options.engine);
        RegisterGame(Engine::Types());
        Engine::Scenes().LoadNow(firstScene);
        test->Seconds(seconds);
    }
    static std::string Scene() { return Engine::Scenes().Active()->Name(); }
    // Searches all loaded scenes, not just the active one, and tests a root itself before what is
    // below it. The first match wins. Throwing makes a missing object fail the test with its name.
    static Object& Find(std::string_view name) {
        for (auto& scene : Engine::Scenes().All())
            for (auto* root : scene->Roots())
                if (auto* found = root->name == name ? root : root->FindDeep(name)) return *found;
        throw Error("nothing here is called " + std::string(name));
    }
    // The object must have a Text on it or below it, since the result is used without a check.
    static std::string Words(std::string_view name) { return Find(name).FindInChildren<Text>()->Plain(); }
};

/// A device that can load every bundle. Each contains the same two assets and one scene.
struct Delivery : IAssetBundleSource {
    struct Parcel : AssetBundle {
        // The content ignores which bundle was asked for, so a test can tell requests apart only
        // by the names in "delivered".
        std::vector<std::shared_ptr<Asset>> Assets() const override {
            return {LoadAsset<Template>("finn"), LoadAsset<EnemyDesignerData>("Biter")};
        }
        std::vector<std::string> SceneNames() const override { return {"world_1"}; }
    };
    std::vector<std::string> delivered;
    Task<std::shared_ptr<AssetBundle>> Deliver(std::string name) override {
        delivered.push_back(name);
        co_return std::make_shared<Parcel>();
    }
    // Finds nothing, so bundles can come only through Deliver(), which records them.
    Task<std::shared_ptr<AssetBundle>> Open(std::string) override { co_return nullptr; }
};

}  // namespace

TEST_F(StartTest, OpensTheMenuAndGoesOnWhereItWasLeft) {
    Start();
    EXPECT_EQ(Scene(), "Main");
    EXPECT_EQ(Words("Energy"), "30/30");
    EXPECT_THAT(GameServices::GetBoughtHeroes(), ElementsAre("finn"));
    GameServices::Instance().Init();  // a second call has no effect
    Runtime::ResourceSettings().coins->SetValue(120);
    test->Seconds(1);
    EXPECT_EQ(Words("Coins"), "120");
    Engine::World().SetPaused(true);  // happens when the window closes

    Start();
    EXPECT_EQ(Words("Coins"), "120");
    // Each start counts one session: the first makes 1, this one 2. A session counted by the
    // repeated Init() would show up here as 3.
    EXPECT_EQ(Runtime::PlayerState().statisticData->sessionId, 2);
}

TEST_F(StartTest, ANewPlayerBeginsWithABattle) {
    // Without a save the player counts as new. Onboarding is marked as passed as soon as the
    // battle is open, not when it is won.
    std::filesystem::remove(device.path / "preferences/PlayerState");
    Start();
    test->Seconds(1);
    EXPECT_EQ(Scene(), "world_1");
    EXPECT_TRUE(Runtime::PlayerState().onboardingData.isOnboardingPassed);
    EXPECT_FALSE(LoadingListener::Instance->IsLoadingNow());
}

TEST_F(StartTest, SaysWhichStageFailed) {
    Start();
    // JSON that breaks off in the middle. It has to outlast both the end of this engine and the
    // failed start after it.
    Engine::Preferences().Set("PlayerState", "{\"character\": ");
    Start();
    EXPECT_EQ(Scene(), "Loading");
    EXPECT_EQ(Words("Error"), "Error: Failed init Services.PlayerStateLoad service");
    EXPECT_THAT(Words("Advice"), testing::EndsWith((device.path / "preferences/PlayerState").string()));
    EXPECT_EQ(test->TakeErrors().size(), 1u);
    EXPECT_EQ(Engine::Preferences().Text("PlayerState"), "{\"character\": ") << "still there to be repaired";
}

TEST_F(StartTest, ASaveOfANewerVersionIsPlayedAndLosesNothing) {
    // The hero, the kind "pet", the item "Cape", the crystals and level 99 stand for content that
    // this game doesn't know.
    device.Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true}, "character": "newcomer",
        "equipmentData": {"list": [{"id": "a", "kind": "pet", "name": "Owl"}, {"id": "b", "kind": "gear", "name": "Cape"}]},
        "resources": {"coins": 5, "receipts": {"Cape": 7}, "crystals": 9}, "level": {"current": 99, "last": 99, "last_world": 99}})");
    Start();
    EXPECT_EQ(Scene(), "Main");
    // A battle and the way back make the game work with the unknown entries, beyond merely loading
    // them.
    Runtime::LevelSettingsProvider().Current().PlayWorld();
    test->Seconds(1);
    SceneChanger::Instance()->ChangeToMain();
    test->Seconds(1);
    EXPECT_EQ(Scene(), "Main");
    auto text = Engine::Preferences().Text("PlayerState");
    // The input has "kind" before "name" and blanks after the colons. These pieces have neither,
    // so they match only text that the game has written anew.
    for (auto* kept :
         {R"("name":"Owl","kind":"pet")", R"("name":"Cape","kind":"gear")", R"("Cape":7)", R"("crystals":9)"})
        EXPECT_THAT(text, testing::HasSubstr(kept));
}

TEST_F(StartTest, DownloadedSettingsAreForgottenAfterAFailedStart) {
    device.Write("levels.zip.crc32", "token");
    Start("", 0);
    // The start has not read the settings yet, because no time has passed. A hero without levels
    // makes its later stage RuntimeInitialization fail.
    LoadAsset<GameSettings>("GameSettings")->data.characters[0].levels.clear();
    test->Seconds(1);
    EXPECT_THAT(Words("Error"), testing::HasSubstr("RuntimeInitialization"));
    EXPECT_EQ(test->TakeErrors().size(), 1u);
    // A failed start drops the mark of the downloaded levels, so they aren't taken as up to date
    // next time.
    EXPECT_FALSE(std::filesystem::exists(device.path / "levels.zip.crc32"));
}

TEST_F(StartTest, WhatWasDownloadedOutlastsAPlayerWhoClosesTheGameWhileItLoads) {
    device.Write("levels.zip.crc32", "token");
    Start("", 0);
    // Goes on frame by frame to stop in the middle of loading, as soon as the file appears. The
    // limit of 600 frames lets the test fail instead of hanging.
    for (int i = 0; i < 600 && !std::filesystem::exists(device.path / "downloads.trial"); ++i) test->Frames();
    EXPECT_EQ(Scene(), "Loading");
    // An orderly close in mid-load must not count as a failed start, which would remove
    // levels.zip.crc32 as in the test before.
    Game::Close(test->engine);
    Start();
    EXPECT_TRUE(std::filesystem::exists(device.path / "levels.zip.crc32"));
}

TEST_F(StartTest, ANewPlayersStartEndsOnlyWithHisLevel) {
    std::filesystem::remove(device.path / "preferences/PlayerState");
    Start("", 0);
    // The event service exists only once the runtime is created, and the subscription has to be in
    // place before the level is loaded.
    for (int i = 0; i < 600 && !Runtime::IsCreated(); ++i) test->Frames();
    std::string stage;
    Runtime::EventService().Battle.LevelLoaded.Subscribe([&] {
        // Reads the stage at the very moment of the event. If the start had already ended by then,
        // "stage" would stay empty and the check below would fail.
        if (auto* start = Engine::Scenes().FindFirst<Initialization>()) stage = start->StageName();
    });
    test->Seconds(1);
    EXPECT_EQ(stage, "loading_battle_scene");
    EXPECT_FALSE(Engine::Scenes().FindFirst<Initialization>());
}

TEST_F(StartTest, KnowsABattleFromTheMenu) {
    Start();
    EXPECT_FALSE(Runtime::InBattleNow());
    // Asking for battle services in the menu throws, so callers check InBattleNow() first.
    EXPECT_EQ(FailureOf([] { Runtime::OnBattle(); }), "Call none battle scene services");
    Runtime::LevelSettingsProvider().Current().PlayWorld();
    test->Seconds(0.5);
    EXPECT_EQ(Runtime::OnBattle().MapSource->WorldType(), WorldType::Forest);
    EXPECT_TRUE(Runtime::InBattleNow());

    int exits = 0;
    Runtime::EventService().Battle.BeforeExitToMain.Subscribe([&] { ++exits; });
    SceneChanger::Instance()->ChangeToMain();
    // The event is published within ChangeToMain(), while the battle scene is still active.
    // Listeners can therefore still use the battle; the scene changes in later frames.
    EXPECT_EQ(exits, 1);
    EXPECT_EQ(Scene(), "world_1");
    test->Seconds(0.5);
    EXPECT_EQ(Scene(), "Main");
    EXPECT_FALSE(Runtime::InBattleNow());
}

TEST_F(StartTest, TheCurtainFallsWhileABattleLoads) {
    Start();
    // Both references belong to the running game, so they are taken after Start().
    auto& game = Runtime::EventService().Game;
    auto& overlay = *LoadingListener::Instance;
    // Puts the curtain into a known state: the background is off at once, without a frame in
    // between.
    game.Loading.Publish(false, nullptr);
    EXPECT_FALSE(Find("Background").IsActive());
    game.Loading.Publish(true, nullptr);
    game.LoadingProgress.Publish(0.5f);
    test->Seconds(0.3);
    EXPECT_TRUE(overlay.IsLoadingNow());
    EXPECT_EQ(Words("Background"), "LOADING...");
    EXPECT_FLOAT_EQ(overlay.Owner().FindInChildren<LoadingProgressBar>()->Value(), 0.5f);
    game.Loading.Publish(false, nullptr);
    test->Seconds(0.3);
    EXPECT_FALSE(Find("Background").IsActive());
}

TEST_F(StartTest, ASceneThatIsEnteredDirectlyBuildsTheModulesOnce) {
    Start();
    // The menu's objects go first, and a frame passes, before the modules that they may use are
    // disposed.
    for (auto* root : Engine::Scenes().Find("Main")->Roots()) root->Destroy();
    test->Frames();
    GameServices::Dispose();
    int sessions = Runtime::PlayerState().statisticData->sessionId;
    // Two such components in one scene must share one set of modules. The session count tells: it
    // rises by 1, and building twice would raise it by 2.
    for (int i = 0; i < 2; ++i) Object::Make("Services").Add<SimpleSceneInitServices>();
    test->Frames();
    EXPECT_TRUE(GameServices::Instance().statModule);
    EXPECT_EQ(Runtime::PlayerState().statisticData->sessionId, sessions + 1);
}

TEST_F(StartTest, StartsAsANewPlayerOnceTheServerHasErasedItsCopy) {
    Folder served;
    DevelopmentServer development{served.path};
    Start(development.server.Address());
    test->TakeErrors();  // the server has no settings to download, which is logged
    Runtime::ResourceSettings().coins->SetValue(120);
    GameServices::SaveState();
    test->Seconds(0.5);

    // While the server can't erase its copy, the reset has to fail as a whole: Result() throws and
    // the 120 coins stay.
    development.fault = DevelopmentServer::Fault::Fails;
    auto refused = GameServices::Reset();
    test->Seconds(0.5);
    EXPECT_THROW(refused.Result(), Error);
    EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), 120);

    development.fault = DevelopmentServer::Fault::None;
    Engine::Preferences().DeleteAll();
    auto reset = GameServices::Reset();
    test->Seconds(0.5);
    // Rethrows an error of the reset, if there was one.
    reset.Result();
    EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), 0);
    EXPECT_EQ(Runtime::PlayerState().statisticData->sessionId, 1);
    // Had the server kept its copy, this start would bring the 120 coins back.
    Start(development.server.Address());
    test->TakeErrors();
    EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), 0);
}

TEST_F(StartTest, GoesOnWhereAnotherDeviceOfThePlayerWasLeft) {
    Folder served, tablet;
    DevelopmentServer development{served.path};
    Start(development.server.Address());
    Runtime::ResourceSettings().coins->SetValue(120);
    // Pausing saves the state, and the half second after it leaves time for the upload.
    Engine::World().SetPaused(true);
    test->Seconds(0.5);
    test->TakeErrors();  // the server has no settings to download, which is logged

    // The device id is all that the tablet shares with the first device. It has no save, so the
    // coins can only come from the server.
    tablet.Write("preferences/device.id", ReadTextFile(device.path / "preferences/device.id"));
    // Start() takes its folder from device.path, so the next start runs on the tablet.
    std::swap(device.path, tablet.path);
    // Simulates a full disk: the file can't be written.
    std::filesystem::create_directories(device.path / "preferences/IsMigrationDone~");
    Start(development.server.Address());
    test->TakeErrors();
    EXPECT_EQ(Words("Coins"), "120");
}

namespace {

/// Two devices of one player. This one has a state with 120 coins, which wasn't uploaded as a whole. The other one has
/// uploaded a newer state with 500 coins.
struct TwoDevices : StartTest {
    TwoDevices() {
        Start(development.server.Address());
        Runtime::ResourceSettings().coins->SetValue(120);
        GameServices::SaveState();
        test->Seconds(0.5);
        test->TakeErrors();  // the server has no settings to download, which is logged
        PlayTheOther();
    }
    // Needs a running game and ends with none. First it saves a change that the server refuses, so
    // the device holds something that was not uploaded. Then it writes to the database directly,
    // as the other device would.
    void PlayTheOther() {
        development.fault = DevelopmentServer::Fault::Fails;
        ++Runtime::PlayerState().statisticData->killedMonstersCount;
        GameServices::SaveState();
        test->Frames(5);
        development.fault = DevelopmentServer::Fault::None;
        auto copy = FirebaseAccount::userDatabaseRef;
        auto other = Runtime::PlayerState();
        other.resources->coins = 500;
        // The later timestamp makes the hosted state the newer one.
        other.miscData.stateTimeStamp += 1000;
        Value::Map changes{{"resources", DataReader::Write(*other.resources)},
                           {"miscData", DataReader::Write(other.miscData)}};
        copy.database->Update(copy.path, changes);
        test->Frames(5);
        test.reset();
    }
    // Starts with 0 seconds because each start makes a new Http. The short limit must be set on
    // that one before time passes, or a silent server would outlast the second that the test
    // waits.
    void StartAgain() {
        Start(development.server.Address(), 0);
        if (development.fault == DevelopmentServer::Fault::FallsSilent) Engine::Http().silenceLimit = 0.05;
        test->Seconds(1);
        test->TakeErrors();
    }
    // The file to which the game moves a state that it replaces.
    std::string Kept() { return ReadTextFile(device.path / "preferences/PlayerState.1"); }

    // Declared before the server, which is constructed with this path.
    Folder served;
    DevelopmentServer development{served.path};
};

}  // namespace

TEST_F(TwoDevices, AReplacedStateIsKeptAndThePlayerIsTold) {
    // The second pass checks that the same works when PlayerState.1 already exists from the first.
    for (int time : {1, 2}) {
        SCOPED_TRACE(time);
        StartAgain();
        EXPECT_EQ(Words("Coins"), "500");
        EXPECT_THAT(Words("GlobalMessage"), testing::HasSubstr("PlayerState.1"));
        auto kept = Kept();
        EXPECT_EQ(ReadPlayerState(kept, "kept").resources->coins, 120);
        test->Seconds(0.5);
        // The engine is gone before the file is written, so it can't write its own state over it.
        test.reset();
        device.Write("preferences/PlayerState", kept);
        StartAgain();
        EXPECT_EQ(Words("Coins"), "120") << "the player has put it back";
        // Makes the hosted state the newer one again, so the next pass begins like the first.
        PlayTheOther();
    }
}

TEST_F(TwoDevices, WithAFullDiskNothingIsSavedOverWhatMustGiveWayUntilItIsKept) {
    // A folder with this name makes writing PlayerState.1 fail, while other files can still be
    // written.
    auto fullDisk = device.path / "preferences/PlayerState.1~";
    for (auto* saved : {"", "{\"character\": "}) {
        // One pass keeps the fixture's intact state with 120 coins, the other replaces it by a
        // torn one.
        if (*saved) device.Write("preferences/PlayerState", saved);
        auto before = ReadTextFile(device.path / "preferences/PlayerState");
        std::filesystem::create_directories(fullDisk);
        StartAgain();
        EXPECT_EQ(Words("Coins"), "500");
        // The hosted state is played, but saving is refused as long as the old one has no copy.
        // Otherwise the only record of it would be lost.
        EXPECT_FALSE(GameServices::SaveState());
        EXPECT_EQ(ReadTextFile(device.path / "preferences/PlayerState"), before);
        std::filesystem::remove(fullDisk);
        // With the folder gone, the same call first keeps the old state and then saves the new
        // one.
        EXPECT_TRUE(GameServices::SaveState());
        EXPECT_EQ(LoadPlayerState().resources->coins, 500);
        if (*saved)
            EXPECT_EQ(Kept(), saved);
        else
            EXPECT_EQ(ReadPlayerState(Kept(), "kept").resources->coins, 120);
        test->TakeErrors();
        test.reset();
    }
}

TEST_F(TwoDevices, TroubleWhileTheCopyIsReadLeavesTheDevicesStateUntilTheFirstSync) {
    using Fault = DevelopmentServer::Fault;
    auto saved = ReadTextFile(device.path / "preferences/PlayerState");
    auto user = std::filesystem::directory_iterator(served.path / "users")->path();
    Folder hosted;
    // Each pass syncs and so changes the server's files. This copy lets the next pass begin with
    // the same hosted state.
    std::filesystem::copy(user, hosted.path, std::filesystem::copy_options::recursive);
    for (auto fault : {Fault::HangsUp, Fault::FallsSilent, Fault::Fails, Fault::AnswersGarbage}) {
        SCOPED_TRACE(int(fault));
        std::filesystem::remove_all(user);
        std::filesystem::copy(hosted.path, user, std::filesystem::copy_options::recursive);
        device.Write("preferences/PlayerState", saved);
        development.faultyPath = "/users/";
        // Only one request below "/users/" goes wrong. The start goes on with the local state, and
        // the next sync, which succeeds, brings the 500 coins.
        development.faultsLeft = 1;
        development.fault = fault;
        StartAgain();
        EXPECT_EQ(Scene(), "Main");
        test->Seconds(1);
        EXPECT_EQ(Words("Coins"), "500");
        EXPECT_EQ(ReadPlayerState(Kept(), "kept").resources->coins, 120);
    }
}

TEST_F(TwoDevices, ATornSaveIsReplacedByTheHostedCopyAndKept) {
    // The order matters: the second pass expects PlayerState.1 to hold still what the first one
    // put there.
    for (auto* torn : {"{\"character\": ", ""}) {
        device.Write("preferences/PlayerState", torn);
        StartAgain();
        EXPECT_EQ(Words("Coins"), "500");
        EXPECT_EQ(Kept(), "{\"character\": ") << "an empty one has nothing to keep";
        test.reset();
    }
}

TEST_F(StartTest, ASilentServerIsAskedOnce) {
    Folder served;
    DevelopmentServer development{served.path};
    development.fault = DevelopmentServer::Fault::FallsSilent;
    Start(development.server.Address(), 0);
    Engine::Http().silenceLimit = 0.05;
    test->Seconds(1);
    EXPECT_EQ(Scene(), "Main");
    // After one request without an answer the start asks for nothing more, so the player waits for
    // a single time limit instead of one for each download.
    EXPECT_EQ(development.server.Requests().size(), 1u);
    test->TakeErrors();
}

TEST_F(StartTest, SettingsWithoutAPackagedHeroArePlayedWithoutHim) {
    Folder served;
    DevelopmentServer development{served.path};
    // A start without this server comes first, because the packaged settings can only be loaded
    // with an engine running.
    Start();
    auto settings = GameSettings::LoadBuildIn()->data;
    auto last = settings.characters.back().name;
    settings.characters.pop_back();
    auto remote = Engine::Game().version + "/settings.json";
    // The game looks in a folder named after its version. The .crc32 file holds arbitrary text
    // here, not a computed checksum.
    served.Write(remote, settings.ToJson()).Write(remote + ".crc32", "one hero less");
    Start(development.server.Address());
    EXPECT_EQ(Scene(), "Main");
    EXPECT_THAT(Runtime::GameSettings().characters(), testing::Not(testing::Contains(last)));
    // Guards against a list that lacks the hero merely because it is almost empty.
    EXPECT_GT(Runtime::GameSettings().characters().size(), 3u);
    // Each() also accepts an empty list: errors are allowed, but they must be about the missing
    // hero.
    EXPECT_THAT(test->TakeErrors(), testing::Each(testing::HasSubstr(last))) << "a gift may be for him";
}

TEST_F(StartTest, ASaveThatIsOutOfReachIsNotReplacedByANewPlayer) {
    auto save = device.path / "preferences/PlayerState";
    for (auto* trouble : {"a disk that can't tell", "an empty file", "a pipe"}) {
        SCOPED_TRACE(trouble);
        std::filesystem::remove(save);
        // Tells the cases apart by a letter: index 2 of "a disk…" is 'd', index 1 of "an empty
        // file" is 'n', and the rest is the pipe. The link points to itself, so looking it up
        // fails with an error other than "not found". Opening a pipe to read would normally wait
        // for a writer.
        if (trouble[2] == 'd')
            std::filesystem::create_symlink("PlayerState", save);
        else if (trouble[1] == 'n')
            device.Write("preferences/PlayerState", "");
        else
            mkfifo(save.c_str(), 0600);
        // symlink_status looks at the link itself, where status would try to follow it and fail.
        auto before = std::filesystem::symlink_status(save).type();
        Start();
        EXPECT_EQ(Words("Error"), "Error: Failed init Services.PlayerStateLoad service");
        EXPECT_EQ(test->TakeErrors().size(), 1u);
        EXPECT_EQ(std::filesystem::symlink_status(save).type(), before);
    }
}

TEST_F(StartTest, ADamagedSaveIsKeptWhenTheUserHasChanged) {
    Folder served;
    DevelopmentServer development{served.path};
    Start(development.server.Address());
    // The user id is known only after a start with the server. Removing the hosted users leaves no
    // copy that could replace the damaged save.
    Engine::Preferences().Set("auth.switched.to", FirebaseAccount::userId);
    Engine::Preferences().Set("PlayerState", "{\"character\": ");
    std::filesystem::remove_all(served.path / "users");
    test->TakeErrors();
    Start(development.server.Address());
    EXPECT_EQ(Words("Error"), "Error: Failed init Services.PlayerStateLoad service");
    EXPECT_EQ(Engine::Preferences().Text("PlayerState"), "{\"character\": ");
    test->TakeErrors();
}

TEST_F(StartTest, KeepsWhatWasPlayedWhileTheServerWasAway) {
    Folder served;
    DevelopmentServer development{served.path};
    Start(development.server.Address());
    test->TakeErrors();
    test->Seconds(0.5);
    // Without the server the coins are saved on the device only. The next start finds the older
    // hosted state and must not prefer it.
    Start();
    Runtime::ResourceSettings().coins->SetValue(120);
    GameServices::SaveState();
    Start(development.server.Address());
    test->TakeErrors();
    EXPECT_EQ(Words("Coins"), "120");
}

TEST_F(StartTest, AResetTidiesEveryVariableAndEventOfTheContent) {
    Start();
    // Only "all" is initialized here; "listed" starts empty. The comparison ignores order but
    // fails on a missing, surplus or repeated name, so a new variable or event must also be added
    // to SODisposer.
    std::vector<std::string> listed, all = Engine::Assets().NamesOf("FloatVariable");
    std::ranges::copy(Engine::Assets().NamesOf("GameEvent"), std::back_inserter(all));
    for (auto& asset : LoadAsset<SODisposer>("SODisposer")->Disposables) listed.push_back(asset->Name());
    EXPECT_THAT(listed, testing::UnorderedElementsAreArray(all));
}

TEST_F(StartTest, LevelsAndAssetsCanComeInBundles) {
    Start();
    auto delivery = std::make_shared<Delivery>();
    AssetBundleLoader::SetSource(delivery);
    OnDevicePlayModeSettings mode;
    auto lost = mode.ChangeBattleScene("hardmode_2", {});
    test->Frames();
    // Each parcel offers only the scene world_1, so the search for hardmode_2 fails, but only
    // after its three bundles have been asked for in this order.
    EXPECT_EQ(FailureOf([&] { lost.Result(); }), "Scene hardmode_2 not found in world_1");
    EXPECT_THAT(delivery->delivered, ElementsAre("gen_shared", "gen_world_2", "gen_map_hardmode_2"));
    auto enemies = mode.GetAllEnemiesList();
    test->Frames();
    // All parcels contain the same enemy, and it is listed once.
    EXPECT_EQ(enemies.Result().size(), 1u);
    EXPECT_THAT(delivery->delivered, testing::Contains("gen_map_world_1"));

    // The same hero by bundle and by direct link; both ways must give the same name and a loadable
    // asset.
    for (auto* text : {"{bundleName: gen_shared, assetName: finn}", "{source: Link, link: finn}"}) {
        auto lookup = ReadAs<AssetLookup>(ParseYaml(text, "test"));
        EXPECT_EQ(lookup.name(), "finn");
        EXPECT_TRUE(lookup.LoadAsset<PreviewAttributes>()) << text;
    }
    auto balance = ReadAs<AssetLookup>(ParseYaml("{source: Link, so: GameSettings}", "test"));
    EXPECT_EQ(balance.LoadScriptableObjectAsset<GameSettings>(), GameSettings::LoadBuildIn());
    auto hero = ReadAs<AssetLookup>(ParseYaml("{bundleName: gen_shared, assetName: finn}", "test"));
    // The bundle does have "finn", but as a Template, so the type is what is refused.
    EXPECT_EQ(FailureOf([&] { hero.LoadScriptableObjectAsset<GameSettings>(); }), "the asset finn is of another type");
    // The name is the file name without folder and extension: "Worlds/World1.asset" gives
    // "World1". An asset that isn't found gives null here instead of an error.
    auto unbundled = ReadAs<AssetLookup>(ParseYaml("assetName: Worlds/World1.asset", "test"));
    EXPECT_EQ(unbundled.name(), "World1");
    EXPECT_FALSE(unbundled.LoadAsset<PreviewAttributes>());
}
