#include "core/Runtime.h"
#include "core/pools/SOContext.h"
#include "engine/system/Files.h"
#include "engine/system/GameInfo.h"
#include "settings/bundles/AssertBundleManifest.h"
#include "settings/bundles/AssetBundleLoader.h"
#include "settings/bundles/PlayModeShared.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/ExternalServices.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"
#include "support/TestEngine.h"
#include "support/TestServer.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

struct EmptyBundle : AssetBundle {
    std::vector<std::shared_ptr<Asset>> Assets() const override { return {}; }
    std::vector<std::string> SceneNames() const override { return {}; }
};

/// A source of bundles that records which of the stored files are opened.
struct Shelf : IAssetBundleSource {
    // Each entry is "file=content", so one comparison shows the order of opening and also which
    // published version of the copy was on disk at that moment.
    std::vector<std::string> opened;
    // Delivery always ends with a null bundle. Bundles that have to come this way therefore fail
    // to load, while stored files still open through Open.
    Task<std::shared_ptr<AssetBundle>> Deliver(std::string) override { co_return nullptr; }
    Task<std::shared_ptr<AssetBundle>> Open(std::string file) override {
        opened.push_back(file + "=" + Engine::Files().Read(file));
        co_return std::make_shared<EmptyBundle>();
    }
};

// The order of the members matters. The engine comes first because the folder's name is built from
// Engine::Game(), and the map of files comes before the server whose handler reads it, so it also
// outlives that server.
struct BundlesTest : testing::Test {
    TestEngine test;
    std::map<std::string, std::string> remote;
    TestServer server{[this](const TestServer::Request& request) {
        auto found = remote.find(request.path);
        return found == remote.end() ? TestServer::Answer{404, ""} : TestServer::Answer{200, found->second};
    }};
    std::shared_ptr<Shelf> shelf = std::make_shared<Shelf>();
    std::string folder = "/" + Engine::Game().version + "/assets/Android/";

    BundlesTest() {
        auto constants = std::make_shared<ConstantGameSettings>();
        constants->gameObjects = std::make_shared<GameObjects>();
        constants->es = std::make_shared<ExternalServices>();
        constants->es->settings = server.Address();
        auto state = std::make_shared<PlayerState>();
        state->level.emplace();
        Runtime::CreateServices(constants, std::make_shared<GameSettings>(), state);
        AssetBundleLoader::SetSource(shelf);
    }
    // The CRC goes into the manifest and into the contents, so version 1 yields "m1" and "s1". The
    // bundle maps depends on heroes.hd, but that file is never put on the server: a download in SD
    // quality succeeds only if it takes heroes.sd instead.
    void Publish(const std::string& crc, const std::string& firstName = "maps") {
        remote[folder + "Android.manifest"] = "CRC: " + crc + R"(
Made: by hand
AssetBundleManifest:
  AssetBundleInfos:
    Info_0: {Name: )" + firstName + R"(, Dependencies: {Dependency_0: heroes.hd}}
    Info_1: {Name: heroes.hd, Dependencies: {}}
    Info_2: {Name: heroes.sd, Dependencies: {}}
)";
        remote[folder + "maps"] = "m" + crc;
        remote[folder + "heroes.sd"] = "s" + crc;
    }
    // Clears the record first, so afterwards it holds just what this download opened. The result
    // is the text of the failure, or "nothing failed".
    std::string Download() {
        shelf->opened.clear();
        auto task = AssetBundleLoader::DownloadAsync(AssetBundleLoader::AssetQuality::SD);
        for (int i = 0; i < 20 && !task.IsOver(); ++i) test.Frames();
        return FailureOf([&] { task.Result(); });
    }
};

}  // namespace

TEST_F(BundlesTest, KeepsCopiesOfOneQualityAndFetchesThemOnlyWhenTheyChange) {
    Publish("1");
    EXPECT_EQ(Download(), "nothing failed");
    // A dependency is opened before the bundle that needs it, so heroes precedes maps although the
    // manifest lists maps first. The stored name has lost its quality: heroes.sd becomes
    // bundles/heroes.
    EXPECT_THAT(shelf->opened, ElementsAre("bundles/heroes=s1", "bundles/maps=m1"));
    EXPECT_TRUE(AssetBundleLoader::IsBundleLoaded("heroes"));
    EXPECT_THAT(server.Requests(), SizeIs(5));
    Download();
    // One more request, from 5 to 6, is enough to learn that nothing has changed. Neither bundle
    // is fetched again.
    EXPECT_THAT(server.Requests(), SizeIs(6));
    remote.clear();
    EXPECT_EQ(Download(), "nothing failed") << "without a network the copies serve";
    EXPECT_THAT(shelf->opened, ElementsAre("bundles/heroes=s1", "bundles/maps=m1"));
    Publish("2");
    // The manifest now announces version 2 while one of its files is missing. Unlike a manifest
    // that can't be reached, this fails the download and names the bundle.
    remote.erase(folder + "maps");
    EXPECT_THAT(Download(), HasSubstr("maps: "));
    Publish("2");
    Download();
    EXPECT_THAT(shelf->opened, ElementsAre("bundles/heroes=s2", "bundles/maps=m2"));
}

TEST_F(BundlesTest, RefusesNamesThatLeaveTheFolderBeforeItFetchesAnything) {
    // Names from the manifest become file names on the device, so this one would end up outside
    // the folder of bundles.
    Publish("1", "../PlayerState");
    EXPECT_THAT(Download(), HasSubstr("isn't a name inside of"));
    // The single request is the one for the manifest, which shows that the names are checked
    // before any bundle is fetched.
    EXPECT_THAT(server.Requests(), SizeIs(1));
}

TEST_F(BundlesTest, WithoutDeliveryALoadFailsInWords) {
    auto loading = AssetBundleLoader::LoadAssetBundles(AssetBundleLoader::LoadBundleMode::OnDevice, "gen_shared");
    test.Frames();
    EXPECT_EQ(FailureOf([&] { loading.Result(); }), "Failed to load gen_shared asset bundle");
    EXPECT_EQ(FailureOf([] { AssetBundleLoader::GetLoadedBundle("gen_shared"); }), "Bundle gen_shared not loaded");
    AssetBundleLoader::RegisterBundle("worlds.hd", std::make_shared<EmptyBundle>());
    // The bundle was registered as worlds.hd and is asked for as worlds.sd, so the lookup
    // disregards the quality. A missing asset gives null and a logged error, whereas an unknown
    // bundle, as below, throws and lists what is loaded.
    EXPECT_EQ(AssetBundleLoader::LoadAsset("worlds.sd", "tree"), nullptr);
    EXPECT_THAT(test.TakeErrors(), ElementsAre(HasSubstr("NOT FOUND")));
    EXPECT_THAT(FailureOf([] { AssetBundleLoader::LoadAsset("x", "tree"); }), HasSubstr("Loaded bundles: worlds.hd"));
}

TEST_F(BundlesTest, ADevelopersModeLoadsFromThePlatformsFolder) {
    using Mode = AssetBundleLoader::LoadBundleMode;
    Runtime::GameSettings().data.levels.emplace_back().name = "hardmode_2";
    for (std::string file : {"iOS/gen_shared", "Android/gen_world_2", "Android/gen_map_hardmode_2"})
        Engine::Files().Write("AssetBundles/" + file, "b");
    // In its initial mode the list of enemies is empty and loading a bundle is refused. Nothing is
    // opened until a platform is chosen.
    PlayModeSettings mode;
    auto none = mode.GetAllEnemiesList();
    auto refused = AssetBundleLoader::LoadAssetBundles(mode.LoadBundleMode(), "gen_shared");
    test.Frames();
    EXPECT_THAT(none.Result(), IsEmpty());
    EXPECT_EQ(FailureOf([&] { refused.Result(); }), "Load bundles in editor not supported");

    // The platform picks the subfolder. gen_shared exists just for iOS and the level's two bundles
    // just for Android, so a wrong folder would show up in the list of opened files, which isn't
    // cleared between the two steps.
    mode.playMode = PlayMode::IOS;
    Runtime::Context().Run(mode.LoadInitAssetBundles());
    test.Frames(2);
    mode.playMode = PlayMode::Android;
    auto enemies = mode.GetAllEnemiesList();
    test.Frames(5);
    EXPECT_THAT(shelf->opened, ElementsAre("AssetBundles/iOS/gen_shared=b", "AssetBundles/Android/gen_world_2=b",
                                           "AssetBundles/Android/gen_map_hardmode_2=b"));
    auto battle = PlayModeShared::ChangeSceneFromBundle(Mode::OnDevice, "hardmode_2");
    test.Frames(5);
    // The bundles themselves are found, since they were loaded above. EmptyBundle has no scenes,
    // so the list that ends the message is empty.
    EXPECT_EQ(FailureOf([&] { battle.Result(); }), "Scene hardmode_2 not found in ");
}

TEST(Bundles, CircularDependenciesAreRefusedAndLevelsNameTheirBundles) {
    auto ring = AssertBundleManifest::Parse(
        "AssetBundleManifest: {AssetBundleInfos: {a: {Name: a, Dependencies: {x: b}}, b: {Name: b, Dependencies: {x: "
        "a}}}}");
    // a needs b and b needs a, so no order can put each dependency first. The call has to throw
    // rather than recurse without end.
    EXPECT_EQ(FailureOf([&] { ring.LoadingOrder(AssertBundleManifest::BundleQuality::HD); }),
              "Bundle circle dependencies");
    // The objects come from the bundle of the world, found by the number at the end of the name,
    // and the scene from a bundle named after the whole level. So hardmode_2 and world_2 share
    // gen_world_2 but have different maps.
    auto hard = PlayModeShared::ExtractBundleNamesForLevel("hardmode_2");
    EXPECT_EQ(hard.objects + " " + hard.scene, "gen_world_2 gen_map_hardmode_2");
    auto world = PlayModeShared::ExtractBundleNamesForLevel("world_2");
    EXPECT_EQ(world.objects + " " + world.scene, "gen_world_2 gen_map_world_2");
}
