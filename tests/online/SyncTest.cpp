#include "engine/base/Time.h"
#include "engine/system/Http.h"
#include "engine/system/Preferences.h"
#include "engine/world/Assets.h"
#include "online/SignInAt.h"
#include "online/account/FirebaseAccount.h"
#include "online/sync/DataSyncModule.h"
#include "online/sync/PlayerStateProvider.h"
#include "online/sync/SyncDataMerger.h"
#include "settings/balance/DataReader.h"
#include "state/StateGame.h"
#include "state/heroes/CharacterProgression.h"
#include "support/DevelopmentServer.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using Mood = DevelopmentServer::Mood;

/// Two devices of one player, at one server.
class Sync : public testing::Test {
protected:
    struct Device {
        Device() {
            state.Migration(nullptr, nullptr);
            state.resources.emplace();
        }
        void Save() { sync.SyncSchedule(); }
        PlayerState state;
        int takenOver = 0;
        DataSyncModule sync{state, [this](const PlayerState& newer) {
                                SyncDataMerger::Merge(state, newer);
                                ++takenOver;
                            }};
    };

    Sync() { Engine::Time().SetWallClock(1'700'000'000'000); }
    /// Only a silent server is given up soon: a good answer may take as long as a busy machine needs.
    void SetMood(Mood mood) {
        development.mood = mood;
        Engine::Http().silenceLimit = mood == Mood::FallsSilent ? 0.05 : 60;
    }
    void SignIn() { SignInAt(development.server.Address(), engine); }
    std::vector<std::string> Written() {
        std::vector<std::string> names;
        for (auto& request : development.server.Requests())
            if (request.method != "GET" && request.path.starts_with("/users/"))
                names.push_back(request.path.substr(request.path.rfind('/') + 1));
        names.erase(names.begin(), names.begin() + std::min(seen, names.size()));
        seen += names.size();
        return names;
    }

    TestEngine engine;
    Folder served;
    DevelopmentServer development{served.path};
    Device phone, tablet;
    std::size_t seen = 0;
};

TEST_F(Sync, DevicesFollowEachOtherWhileTheirModulesHoldReferences) {
    SignIn();
    int& coins = tablet.state.resources->coins;
    phone.state.resources->coins = 70;
    phone.state.settingsData->isMusicOn = false;
    phone.Save();
    engine.Seconds(1);
    auto written = Written();
    EXPECT_EQ(written.size(), SyncDataMerger::GetControlledKeys().size() - 5 + 1)  // five records are still missing
        << "everything that there is, and the time stamp at last";
    EXPECT_EQ(written.back(), "miscData");

    tablet.Save();
    engine.Seconds(1);
    EXPECT_EQ(tablet.takenOver, 1);
    EXPECT_EQ(coins, 70);
    EXPECT_TRUE(tablet.state.settingsData->isMusicOn) << "belongs to the device";
    EXPECT_THAT(Written(), ElementsAre("miscData"));

    coins = 80;
    tablet.Save();
    tablet.Save();  // during a sync: once more after it
    engine.Seconds(1);
    EXPECT_THAT(Written(), ElementsAre("resources", "miscData", "miscData"));
    phone.Save();
    engine.Seconds(1);
    EXPECT_EQ(phone.state.resources->coins, 80);
}

TEST_F(Sync, ADeviceThatIsntUpdatedYetDestroysNothingOfTheOther) {
    SignIn();
    phone.Save();
    engine.Seconds(1);
    auto user = "users/" + FirebaseAccount::userId;
    served.Write(user + "/resources", R"({"coins":5,"crystals":9})");
    served.Write(user + "/forge", R"({"coal":7})");

    tablet.Save();
    engine.Seconds(1);
    tablet.state.resources->coins = 6;
    tablet.Save();
    engine.Seconds(1);
    EXPECT_THAT(ReadTextFile(served.path / user / "resources"),
                testing::AllOf(HasSubstr(R"("coins":6)"), HasSubstr(R"("crystals":9)")));
    EXPECT_THAT(DataReader::Serialize(tablet.state), HasSubstr(R"("forge":{"coal":7})")) << "for its own update";
    EXPECT_THAT(Written(), testing::Not(Contains("forge")));
}

TEST_F(Sync, ADeviceWhoseClockWasAheadFollowsTheOther) {
    SignIn();
    Engine::Time().SetWallClock(1'900'000'000'000);
    phone.Save();
    engine.Seconds(1);
    Engine::Time().SetWallClock(1'700'000'000'000);
    tablet.Save();
    engine.Seconds(1);
    tablet.state.resources->coins = 50;
    tablet.Save();
    engine.Seconds(1);
    phone.Save();
    engine.Seconds(1);
    EXPECT_EQ(phone.state.resources->coins, 50);
}

TEST_F(Sync, WithAFullDiskTheHostedCopyIsWhatTheNextStartFinds) {
    SignIn();
    std::filesystem::create_directories(Engine::Preferences().Path("PlayerState") += "~");
    for (int coins : {40, 50}) {
        phone.state.resources->coins = coins;
        phone.Save();
        engine.Seconds(1);
    }
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("isn't saved")));
    Device restarted;
    restarted.Save();
    engine.Seconds(1);
    EXPECT_EQ(restarted.state.resources->coins, 50);
}

TEST_F(Sync, AServerInAnyMoodLeavesTheStateAloneAndIsAskedAgain) {
    SignIn();
    phone.Save();
    engine.Seconds(1);
    for (auto mood : {Mood::HangsUp, Mood::FallsSilent, Mood::Fails, Mood::TalksNonsense}) {
        auto before = DataReader::Serialize(phone.state.resources);
        SetMood(mood);
        phone.Save();
        engine.Frames(5);
        EXPECT_EQ(DataReader::Serialize(phone.state.resources), before);
        ++phone.state.resources->coins;
        Written();
        SetMood(Mood::Answers);
        engine.Seconds(1);
        EXPECT_THAT(Written(), Contains("resources")) << int(mood);
    }
}

TEST_F(Sync, TellsOfEachSuccessUntilItIsDisposed) {
    SignIn();
    int successes = 0;
    Signal<> saved;
    std::function<void()> hook;
    hook = phone.sync.AddSyncHook(saved.Subscribe([&] { hook(); }));
    phone.sync.SubscribeSuccessSync([&] { ++successes; });
    saved.Raise();
    engine.Seconds(1);
    EXPECT_EQ(successes, 1);
    phone.sync.Dispose();
    saved.Raise();
    EXPECT_FALSE(phone.sync.IsSyncing());
}

TEST_F(Sync, AGameThatStartsWithoutItsServerStaysAlone) {
    SetMood(Mood::FallsSilent);
    SignIn();
    EXPECT_FALSE(FirebaseAccount::fulled_initialized);
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(testing::StartsWith("Failed to get auth token")));
    phone.Save();
    engine.Seconds(1);
    SetMood(Mood::Answers);
    phone.Save();
    engine.Seconds(1);
    EXPECT_THAT(Written(), ElementsAre());
}

TEST_F(Sync, ErasingWaitsForTheServerAndNothingComesBack) {
    SignIn();
    phone.Save();
    auto erase = phone.sync.Run(phone.sync.Erase());
    phone.Save();
    engine.Seconds(1);
    EXPECT_TRUE(erase->IsOver());
    tablet.Save();
    engine.Seconds(1);
    EXPECT_EQ(tablet.takenOver, 0);

    SetMood(Mood::Fails);
    tablet.sync.Run(tablet.sync.Erase());
    engine.Seconds(1);
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(testing::HasSubstr("DELETE")));
}

class SyncInGame : public StateGame {};

TEST_F(SyncInGame, EverythingOnTheScreenFollowsTheOtherDevice) {
    Folder served;
    DevelopmentServer development(served.path);
    Engine::Time().SetWallClock(1'700'000'000'000);
    SignInAt(development.server.Address(), engine);
    auto& here = Runtime::PlayerStateProvider().DataSyncModule;
    here.SyncSchedule();
    auto ring = Give("Ring", GearQuality::Common, 1, "archer", GearSlotName::RingLeft);
    engine.Seconds(1);

    PlayerState tablet = *state;
    tablet.resources->coins = 500;
    tablet.heroes.At("archer") = {.level = 5, .rating = 2, .name = "archer", .parts = 7};
    tablet.character = "mage";
    tablet.equipmentData->list[0].level = 3;
    DataSyncModule there(tablet, [](auto&) { FAIL(); });
    there.SyncSchedule();
    engine.Seconds(1);

    here.SyncSchedule();
    engine.Seconds(1);
    auto& heroes = Runtime::PlayerSettings();
    EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), 500);
    EXPECT_EQ(Runtime::ResourceSettings().MagicParts("archer").Value(), 7);
    EXPECT_EQ(heroes.GetCharacterProgression("archer").level.Value(), 5);
    EXPECT_EQ(heroes.Character(), "mage");
    EXPECT_EQ(Runtime::EquipData().Gear()[0]->owner, "archer") << "the selection came from there, and moves no gear";
    EXPECT_EQ(Runtime::EquipData().Gear()[0]->properties.level, 3);
    EXPECT_TRUE(ring->Unequip());
    EXPECT_EQ(state->equipmentData->list[0].level, 3) << "a screen's old item can't undo what the other device did";
    EXPECT_EQ(DataReader::Serialize(state->heroes), DataReader::Serialize(tablet.heroes));
}
