/*
 * Plays whole starts of the game against a local server to see which settings and levels
 * SettingsLoader ends up with: downloaded, cached or packaged. Publish puts a token and the
 * settings into a folder on the server, and Start runs a fresh engine until loading is over and
 * then ends the session in a chosen way. Consecutive starts share the player's folder, through
 * which the cache and the record of failed starts carry over. SettingsTrial is what links them: a
 * start that is never marked as successful counts against the settings it used.
 */
#include "settings/loading/SettingsLoader.h"

#include "engine/Engine.h"
#include "engine/system/Files.h"
#include "settings/RegisterSettings.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/loading/ExternalAssets.h"
#include "settings/loading/SettingsTrial.h"
#include "settings/schema/GameSettings.h"
#include "support/Pack.h"
#include "support/TestEngine.h"
#include "support/TestServer.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// The smallest settings that the loader accepts: a start character with one level, one level to
// play and energy that is restored. With an energyRestoreCount of 0 they still parse but are
// refused.
std::string SettingsOf(const char* version, int energyRestoreCount = 1) {
    Settings settings;
    settings.version = version;
    settings.startCharacter = "finn";
    settings.characters = {{"finn", {CharacterLevel()}, {}}};
    settings.levels.resize(1);
    settings.energyRestoreTime = 1;
    settings.energyRestoreCount = energyRestoreCount;
    return settings.ToJson();
}

/// A server with settings to download. All starts of the game use the same folder with the player's data.
struct SettingsLoaderTest : testing::Test {
    Folder content, player;
    std::map<std::string, std::string> remote;  ///< files on the server, by their path
    TestServer server{[this](const TestServer::Request& request) {
        auto found = remote.find(request.path);
        return found == remote.end() ? TestServer::Answer{404, "gone"} : TestServer::Answer{200, found->second};
    }};
    std::vector<std::string> errors;  ///< errors that were logged during the last start
    bool hadPackagedLevels = false;   ///< where the last start has found the levels
    SettingsLoader::Strategy strategy = SettingsLoader::Strategy::Aws();

    SettingsLoaderTest() {
        Version("1.0");
        // A remote token equal to one of these means that the packaged data is up to date.
        // Publishing "packed" or "none" therefore leads to no download.
        content.Write("GameSettings.GameSettings.yaml",
                      "settingsCrc32: packed\nlevelsCrc32: none\ndata: {version: packaged}");
        content.Write("------- ExternalServices ------- PROD.ExternalServices.yaml", "settings: " + server.Address());
        // Holds the named spreadsheets. The address of "hot" contains a space on purpose, so it
        // has to be encoded for a request.
        content.Write("------- ExternalServices ------- DEV.ExternalServices.yaml",
                      "gameSettingsConfigurations: [{name: hot, value: \"" + server.Address() + "/hot sheets\"}]");
    }
    void Version(const std::string& version) { content.Write("game.yaml", "version: \"" + version + "\""); }
    // Resets the token of the levels to "none" as well, so a test that wants levels from the
    // server has to set theirs after this call.
    void Publish(const std::string& folder, const std::string& token, const std::string& settings) {
        remote[folder + "/settings.json.crc32"] = token;
        remote[folder + "/settings.json"] = settings;
        remote[folder + "/levels.zip.crc32"] = "none";
    }

    // The order counts: Start treats everything from Closed onwards as closed by the player.
    enum class End { InMenu, Killed, Closed, ClosedAfterAMinute };
    /// Starts the game, and returns the version of the settings that it has loaded.
    std::string Start(ABGroupData group = {}, End end = End::InMenu) {
        // A new engine on the same folders acts as a restarted game.
        TestEngine test({.data = player.path, .content = {content.path}});
        RegisterSettings(Engine::Types());
        ABProviderModule::AbGroupData() = group;
        SettingsLoader::LoadStrategy() = strategy;
        SettingsLoader loader;
        auto loading = loader.Load();
        for (int i = 0; i < 20 && !loading.IsOver(); ++i) test.Frames();
        // InMenu reports success and the two closed ends cancel the trial. Killed calls neither,
        // so the trial stays open on disk as it would after a crash.
        if (end == End::InMenu) SettingsTrial::End(true);
        if (end == End::ClosedAfterAMinute) test.Seconds(60);
        if (end >= End::Closed) SettingsTrial::Cancel();
        errors = test.TakeErrors();
        hadPackagedLevels = ExternalAssets::useResources();
        // Rethrows if loading has failed. Errors and the place of the levels are stored before
        // this, so a test can still look at them.
        return loading.Result()->data.version;
    }
};

}  // namespace

TEST_F(SettingsLoaderTest, KeepsWhatItDownloadedUntilTheRemoteTokenChanges) {
    Publish("/1.0", "a", SettingsOf("first"));
    EXPECT_EQ(Start(), "first");
    // The token stays, but the file is gone. The second start can only get "first" from the copy
    // it kept.
    remote.erase("/1.0/settings.json");
    EXPECT_EQ(Start(), "first");
    EXPECT_THAT(errors, IsEmpty());
    Publish("/1.0", "b", SettingsOf("second"));
    EXPECT_EQ(Start(), "second");
    Publish("/1.0", "packed", SettingsOf("never asked for"));
    // The cache now claims to belong to 0.9 while the game is 1.0, so it is dropped. As the remote
    // token equals the packaged one, nothing is downloaded in its place.
    player.Write("resources.version", "0.9");
    EXPECT_EQ(Start(), "packaged") << "what another version downloaded is forgotten";
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(SettingsLoaderTest, TroubleWithTheServerEndsInTheCacheOrThePackagedSettings) {
    EXPECT_EQ(Start(), "packaged");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("gone"), HasSubstr("gone")));
    // Some of these are valid JSON but no usable settings. The token is the same each time and
    // every start still reports an error, so a refused download isn't remembered as done.
    for (auto* nonsense : {"", "<html>", "{}", "{\"levels\": 5}", "[]"}) {
        Publish("/1.0", "damaged", nonsense);
        EXPECT_EQ(Start(), "packaged") << nonsense;
        EXPECT_THAT(errors, SizeIs(1));
    }
    Publish("/1.0", "a", SettingsOf("good"));
    EXPECT_EQ(Start(), "good");
    // With a good copy in the cache, a damaged download falls back to that copy, not to the
    // packaged settings.
    Publish("/1.0", "b", "{");
    EXPECT_EQ(Start(), "good");
    Publish("/1.0", "c", SettingsOf("without energy", 0));
    EXPECT_EQ(Start(), "good");
}

TEST_F(SettingsLoaderTest, SettingsThatNeverLetThePlayerInAreForgottenUntilThereAreNewOnes) {
    // The numbers of the ends make the tokens differ, "endless 1" and "endless 3", so the second
    // round begins with settings that count as new.
    for (auto end : {End::Killed, End::ClosedAfterAMinute}) {
        std::string token = "endless " + std::to_string(int(end));
        Publish("/1.0", token, SettingsOf("endless"));
        // Closing the game early cancels the trial and doesn't count. It takes two failed starts
        // in a row, the next two, before the third gets the packaged settings.
        EXPECT_EQ(Start({}, End::Closed), "endless");
        EXPECT_EQ(Start({}, end), "endless") << "closing the game while it loads isn't the settings' fault";
        EXPECT_EQ(Start({}, end), "endless") << "the device may have been switched off";
        for (int start = 0; start < 2; ++start) EXPECT_EQ(Start(), "packaged");
    }
    // One download for each token: refused settings aren't fetched again while the server offers
    // the same ones.
    EXPECT_EQ(std::ranges::count(server.Requests(), "/1.0/settings.json", &TestServer::Request::path), 2);
    Publish("/1.0", "b", SettingsOf("mended"));
    for (int start = 0; start < 2; ++start) EXPECT_EQ(Start(), "mended");
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(SettingsLoaderTest, OneStartThatIsCutOffCostsNoSettings) {
    Publish("/1.0", "a", SettingsOf("good"));
    // Each start that reaches the menu wipes out the failed one before it, so two failures never
    // follow each other.
    for (auto end : {End::Killed, End::InMenu, End::Killed, End::InMenu}) EXPECT_EQ(Start({}, end), "good");
    // This failure belongs to the settings with token "a". The next one hits "b" for the first
    // time, so "new" isn't given up although two starts in a row were cut off.
    Start({}, End::Killed);
    Publish("/1.0", "b", SettingsOf("new"));
    for (auto end : {End::Killed, End::InMenu}) EXPECT_EQ(Start({}, end), "new") << "the others were cut off";
}

TEST_F(SettingsLoaderTest, LevelsThatWereRefusedWithTheSettingsComeBackWithMendedOnes) {
    auto publish = [this](const char* token) {
        Publish("/1.0", token, SettingsOf(token));
        remote["/1.0/levels.zip.crc32"] = "v1";
        remote["/1.0/levels.zip"] = Pack({{"one.xml", "<Map/>"}});
    };
    publish("endless");
    for (int start = 0; start < 2; ++start) Start({}, End::Killed);
    EXPECT_FALSE(hadPackagedLevels);
    for (int start = 0; start < 2; ++start) EXPECT_EQ(Start(), "packaged");
    EXPECT_TRUE(hadPackagedLevels);
    // The settings get a new token but the levels keep "v1". They must still come back, so
    // refusing them can't leave their token marked as done or as bad.
    publish("mended");
    for (int start = 0; start < 2; ++start) EXPECT_EQ(Start(), "mended");
    EXPECT_FALSE(hadPackagedLevels);
}

TEST_F(SettingsLoaderTest, DamagedCachedSettingsAreFetchedAgain) {
    Publish("/1.0", "a", SettingsOf("good"));
    Start();
    // Cuts the cached file off in the middle. The remote token hasn't changed, so comparing tokens
    // alone would never repair it. The third start is without errors because the copy was
    // replaced.
    player.Write("settings.json", "{\"version\": \"go");
    EXPECT_EQ(Start(), "good");
    EXPECT_THAT(errors, SizeIs(1));
    EXPECT_EQ(Start(), "good");
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(SettingsLoaderTest, SettingsWithAHeroWithoutLevelsAreNeverKept) {
    // Starts from settings that are accepted, so the hero without levels is the only reason for
    // the refusal.
    auto settings = Settings::FromJson(SettingsOf("bad"), "test");
    settings.characters.push_back({"ghost", {}, {}});
    Publish("/1.0", "a", settings.ToJson());
    EXPECT_EQ(Start(), "packaged");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("ghost")));
    EXPECT_FALSE(std::filesystem::exists(player.path / "settings.json"));
}

TEST_F(SettingsLoaderTest, AnExperimentHasItsOwnFolderWhenItAnswers) {
    strategy = SettingsLoader::Strategy::AwsAB();
    Publish("/1.0", "a", SettingsOf("everybody"));
    // The experiment's folder doesn't exist yet, so the common one is used. Once it is published,
    // "speed" and "fast" lead to /1.0_speed_fast. A group without a case stays with the common
    // folder.
    EXPECT_EQ(Start({"speed", "fast"}), "everybody");
    Publish("/1.0_speed_fast", "b", SettingsOf("fast"));
    EXPECT_EQ(Start({"speed", "fast"}), "fast");
    EXPECT_EQ(Start({"speed", ""}), "everybody");
}

TEST_F(SettingsLoaderTest, LevelFilesAreSwappedWholeAndStayInTheirFolder) {
    // The empty text is never read, because the token "packed" keeps the packaged settings. This
    // leaves the levels as the only thing to download.
    Publish("/1.0", "packed", "");
    Start();
    EXPECT_TRUE(hadPackagedLevels);
    remote["/1.0/levels.zip.crc32"] = "v1";
    remote["/1.0/levels.zip"] = Pack({{"maps/one.xml", "<Map/>"}});
    Start();
    remote["/1.0/levels.zip.crc32"] = "v2";
    // The first entry is fine and the second would overwrite the player's settings.json. The whole
    // archive is refused, so one.xml keeps its old content and the stored token stays "v1", in
    // step with the files.
    remote["/1.0/levels.zip"] = Pack({{"maps/one.xml", "new"}, {"../settings.json", "{}"}});
    Start();
    EXPECT_THAT(errors, Contains(HasSubstr("isn't a name inside of")));

    TestEngine test({.data = player.path, .content = {content.path}});
    EXPECT_EQ(Engine::Files().Read("levels.zip.crc32"), "v1");
    ExternalAssets::useResources() = false;
    EXPECT_EQ(ExternalAssets::ReadData("maps/one.xml"), "<Map/>");
    // A file that doesn't exist gives no value, but a name that leads out of the folder throws.
    EXPECT_EQ(ExternalAssets::ReadData("two.xml"), std::nullopt);
    EXPECT_THAT(FailureOf([] { ExternalAssets::ReadData("../resources.version"); }), HasSubstr("isn't a name"));
}

TEST_F(SettingsLoaderTest, PackagedSettingsOrASpreadsheetCanBeChosen) {
    Publish("/1.0", "a", SettingsOf("remote"));
    strategy = SettingsLoader::Strategy::BuildIn();
    EXPECT_EQ(Start(), "packaged");
    strategy = SettingsLoader::Strategy::GoogleSheet("hot");
    EXPECT_EQ(strategy.Text(), "GS hot");
    // Served with the space both plain and encoded, so it doesn't matter in which form the path
    // reaches the handler.
    remote["/hot sheets"] = remote["/hot%20sheets"] = R"({"result": []})";
    // A spreadsheet that was chosen explicitly has no fallback: its failure ends the start, where
    // the usual strategy would take other settings.
    EXPECT_EQ(FailureOf([&] { Start(); }), "Sheet Levels not found");
}

TEST_F(SettingsLoaderTest, ASpreadsheetThatCantBeReadLeavesTheBalanceAndIsReported) {
    remote["/sheets"] = R"({"result": []})";
    TestEngine test({.data = player.path, .content = {content.path}});
    GameSettings settings;
    settings.data.version = "old";
    std::string failure;
    auto download = settings.DownloadConfiguration(server.Address() + "/sheets",
                                                   [&](const std::exception& error) { failure = error.what(); });
    for (int i = 0; i < 20 && !download.IsOver(); ++i) test.Frames();
    download.Result();
    // The failure goes to the callback and the task itself ends normally, so a caller that looks
    // only at the task wouldn't notice it. The old data stays as it was.
    EXPECT_EQ(failure, "Sheet Levels not found");
    EXPECT_EQ(settings.data.version, "old");
}

TEST_F(SettingsLoaderTest, WithoutAnAddressNobodyIsAsked) {
    content.Write("------- ExternalServices ------- PROD.ExternalServices.yaml", "settings: \"\"");
    EXPECT_EQ(Start(), "packaged");
    EXPECT_THAT(errors, IsEmpty());
    EXPECT_THAT(server.Requests(), IsEmpty());
}

TEST_F(SettingsLoaderTest, CanBeToldToStayWithTheCacheOfAnotherVersion) {
    Publish("/1.0", "a", SettingsOf("kept"));
    Start();
    Version("1.1");
    Publish("/1.1", "b", SettingsOf("new"));
    // Uses its own engine instead of Start, since Load would forget what version 1.0 has cached.
    // LoadSettings is told here to keep it, even though the server has settings for 1.1.
    TestEngine test({.data = player.path, .content = {content.path}});
    RegisterSettings(Engine::Types());
    SettingsLoader loader;
    auto loading = loader.LoadSettings(false, false, false);
    test.Frames();
    EXPECT_EQ(loading.Result().version, "kept");
}
