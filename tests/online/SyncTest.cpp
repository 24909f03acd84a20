/*
 * Lets devices of one player sync through a local development server and checks that progress
 * survives broken lines, wrong clocks, full disks and damaged copies. The fixture `Sync` keeps two
 * devices alive in one engine, while the later tests start one `PlayedDevice` after another, each
 * with its own folder and engine, like games that are closed and opened again. Saving only
 * schedules a sync, which gets on while the engine runs frames. So a test changes a state, saves,
 * lets time pass, and then compares states, uploaded records or the served files.
 */
#include <sys/resource.h>

#include <csignal>

#include "engine/base/Time.h"
#include "engine/data/Document.h"
#include "engine/system/Http.h"
#include "engine/system/Preferences.h"
#include "engine/world/Assets.h"
#include "online/KillWhileSyncing.h"
#include "online/PlayedDevice.h"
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
using Fault = DevelopmentServer::Fault;

/// Two devices of one player, which use the same server.
class Sync : public testing::Test {
protected:
    // A device reduced to its state and its sync module. It loads no save of its own, and shares
    // the clock and the preferences of the one engine with the other device.
    struct Device {
        Device() {
            state.Migration(nullptr, nullptr);
            state.resources.emplace();
        }
        void Save() { sync.SyncSchedule(); }
        // Must stand before `sync`, which gets a reference to it and a callback that merges into
        // it.
        PlayerState state;
        // Counts the merges of a newer state, so that a test can tell whether a device followed
        // the other or kept its own data.
        int takenOver = 0;
        DataSyncModule sync{state, [this](const PlayerState& newer) {
                                SyncDataMerger::Merge(state, newer);
                                ++takenOver;
                            }};
    };

    // A fixed clock makes the runs alike. Tests about wrong clocks move it later.
    Sync() { Engine::Time().SetWallClock(1'700'000'000'000); }
    /// Determines how the server answers. The time limit for answers is shortened only for a silent server, since a
    /// good answer can take long on a slow machine.
    void SetFault(Fault fault) {
        development.fault = fault;
        Engine::Http().silenceLimit = fault == Fault::FallsSilent ? 0.05 : 60;
    }
    void SignIn() { SignInAt(development.server.Address(), engine); }
    /// Lets the device sync. Returns how many bytes it has sent.
    std::size_t BytesOfSync(Device& device) {
        // A budget that no sync uses up, so the line doesn't break. What is missing from it
        // afterwards has passed: if 1,000 were allowed and 400 are left, the sync took 600. Other
        // traffic in the same second would be counted too.
        constexpr std::size_t many = 1 << 30;
        development.server.BreakLineAfter(many);
        device.Save();
        engine.Seconds(1);
        std::size_t bytes = many - development.server.LineHolds();
        development.server.BreakLineAfter(TestServer::wholeLine);
        return bytes;
    }
    /// The names of the records in all uploads since the last call.
    std::vector<std::string> Written() {
        // Collects the names from all uploads since the start and then cuts off those returned
        // earlier. If 12 were returned before and there are 14 now, the last two are returned and
        // `seen` becomes 14. A call whose result is ignored therefore still moves the mark.
        std::vector<std::string> names;
        for (auto& request : development.server.Requests()) {
            if (request.method != "PATCH") continue;
            Value upload = ParseJson(request.body, "an upload");
            for (auto& record : upload.AsMap()) names.push_back(record.name);
        }
        names.erase(names.begin(), names.begin() + std::min(seen, names.size()));
        seen += names.size();
        return names;
    }

    // The order of these members matters: the devices are destroyed first, then the server, then
    // its folder, and the engine that all of them need goes last.
    TestEngine engine;
    Folder served;
    DevelopmentServer development{served.path};
    Device phone, tablet;
    // How many names `Written` has returned so far.
    std::size_t seen = 0;
};

TEST_F(Sync, DevicesFollowEachOtherWhileTheirModulesHoldReferences) {
    SignIn();
    // Taken before the first merge and used after it. The reference stays valid only if a merge
    // writes into the existing record instead of replacing it.
    int& coins = tablet.state.resources->coins;
    phone.state.resources->coins = 70;
    phone.state.settingsData->isMusicOn = false;
    phone.Save();
    engine.Seconds(1);
    auto written = Written();
    EXPECT_EQ(written.size(), SyncDataMerger::GetControlledKeys().size() - 5) << "five records are still missing";

    tablet.Save();
    engine.Seconds(1);
    EXPECT_EQ(tablet.takenOver, 1);
    EXPECT_EQ(coins, 70);
    EXPECT_TRUE(tablet.state.settingsData->isMusicOn) << "belongs to the device";
    // The tablet has changed nothing itself, so after taking over the phone's state it writes just
    // this one record.
    EXPECT_THAT(Written(), ElementsAre("miscData"));

    coins = 80;
    tablet.Save();
    tablet.Save();  // the first sync is still running, so another one follows it
    engine.Seconds(1);
    // The first sync writes the changed record and `miscData`. The one that follows finds no
    // further change and writes `miscData` alone.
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
    // Written straight into the served folder, as a newer game would leave it: a field and a whole
    // record that the tablet's game has no place for.
    served.Write(user + "/resources", R"({"coins":5,"crystals":9})");
    served.Write(user + "/forge", R"({"coal":7})");

    tablet.Save();
    engine.Seconds(1);
    // Forces the tablet to upload the very record that has the unknown field. An upload that held
    // only the known fields would erase the crystals.
    tablet.state.resources->coins = 6;
    tablet.Save();
    engine.Seconds(1);
    EXPECT_THAT(ReadTextFile(served.path / user / "resources"),
                testing::AllOf(HasSubstr(R"("coins":6)"), HasSubstr(R"("crystals":9)")));
    EXPECT_THAT(DataReader::Serialize(tablet.state), HasSubstr(R"("forge":{"coal":7})")) << "for its own update";
    // Nothing has called `Written` before in this test, so this covers the uploads of both
    // devices.
    EXPECT_THAT(Written(), testing::Not(Contains("forge")));
}

TEST_F(Sync, ADeviceWhoseClockWasAheadFollowsTheOther) {
    SignIn();
    // 200,000,000,000 ms ahead of the other clock, which is more than six years. The tablet's
    // later upload thus carries an earlier time, but must still count as the newer one. Otherwise
    // the phone would keep its old coins.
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

TEST_F(Sync, AfterAFullDiskTheNextStartLoadsTheHostedCopy) {
    SignIn();
    // `+=` appends to the file name without a separator, so a folder now occupies the path
    // `PlayerState~`. No file can be written there, and saving fails as it would on a full disk.
    std::filesystem::create_directories(Engine::Preferences().Path("PlayerState") += "~");
    for (int coins : {40, 50}) {
        phone.state.resources->coins = coins;
        phone.Save();
        engine.Seconds(1);
    }
    // Two saves fail, but the player's log gets a single error.
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("isn't saved")));
    // Stands for the next start. It begins with fresh resources, so the 50 coins have to come
    // through the sync.
    Device restarted;
    restarted.Save();
    engine.Seconds(1);
    EXPECT_EQ(restarted.state.resources->coins, 50);
}

TEST_F(Sync, AFaultyServerLeavesTheStateAloneAndIsAskedAgain) {
    SignIn();
    phone.Save();
    engine.Seconds(1);
    for (auto fault : {Fault::HangsUp, Fault::FallsSilent, Fault::Fails, Fault::AnswersGarbage}) {
        // Serialized, because comparing the whole record also reveals a change in fields that this
        // test doesn't touch.
        auto before = DataReader::Serialize(phone.state.resources);
        SetFault(fault);
        phone.Save();
        engine.Frames(5);
        EXPECT_EQ(DataReader::Serialize(phone.state.resources), before);
        // Changed while the fault lasts, so that the next successful upload has to contain
        // `resources`.
        ++phone.state.resources->coins;
        // Drops the names of the attempts made during the fault. The check below then sees only
        // what was uploaded after it.
        Written();
        // Nothing calls `Save` after this, so the upload expected below must come from the
        // module's own next attempt.
        SetFault(Fault::None);
        engine.Seconds(1);
        EXPECT_THAT(Written(), Contains("resources")) << int(fault);
    }
}

TEST_F(Sync, TellsOfEachSuccessUntilItIsDisposed) {
    SignIn();
    int successes = 0;
    Signal<> saved;
    std::function<void()> hook;
    // The lambda captures `hook` by reference, because `hook` gets its value only when
    // `AddSyncHook` returns. Raising the signal before that would call an empty function, which
    // throws.
    hook = phone.sync.AddSyncHook(saved.Subscribe([&] { hook(); }));
    phone.sync.SubscribeSuccessSync([&] { ++successes; });
    saved.Raise();
    engine.Seconds(1);
    EXPECT_EQ(successes, 1);
    phone.sync.Dispose();
    // After `Dispose`, the signal must no longer start a sync.
    saved.Raise();
    EXPECT_FALSE(phone.sync.IsSyncing());
}

/// Opens a chest that costs ten coins. The number of chests and the coins are saved in different records.
static void OpenChest(PlayerState& state) {
    state.resources->coins -= 10;
    ++state.statisticData->anyChestOpenedCount;
}
// Opening chests doesn't change this sum: 1000 coins and no chest give 1000, and 990 coins and one
// chest give 990 + 10 = 1000. If just one of the two records arrives, it is off by ten, for
// example 990 + 0.
static int ChestsAndCoins(const PlayerState& state) {
    return state.resources->coins + 10 * state.statisticData->anyChestOpenedCount;
}

TEST_F(Sync, WhereverTheLineBreaksNoDeviceFindsHalfAnUpload) {
    SignIn();
    auto& line = development.server;
    phone.state.resources->coins = 1000;
    phone.Save();
    engine.Seconds(1);
    // Opened before measuring, so that the measured sync carries the same kind of change as those
    // in the loop.
    OpenChest(phone.state);
    std::size_t bytes = BytesOfSync(phone);
    constexpr int places = 40;
    for (int place = 0; place <= places; ++place) {
        SCOPED_TRACE(place);
        // Moves the break from the first byte to the last in 40 steps. If a sync takes 2000 bytes,
        // the line breaks after 0, 50, 100 and so on up to 2000.
        line.BreakLineAfter(bytes * std::size_t(place) / places);
        OpenChest(phone.state);
        phone.Save();
        engine.Frames(3);
        // Repaired before the tablet asks, so that only the phone's upload is cut. The tablet must
        // then find the upload before it or the whole new one, and both have the sum 1000.
        line.BreakLineAfter(TestServer::wholeLine);
        tablet.Save();
        engine.Frames(3);
        EXPECT_EQ(ChestsAndCoins(tablet.state), 1000);
        engine.Seconds(1);  // meanwhile, the phone tries to sync again
        EXPECT_EQ(ChestsAndCoins(phone.state), 1000);
        // The sum is also right on a device that has missed a chest. Only comparing the coins
        // shows that both ended with the same state.
        EXPECT_EQ(phone.state.resources->coins, tablet.state.resources->coins);
    }
}

TEST_F(Sync, ProgressMadeAfterALostAnswerIsKept) {
    SignIn();
    phone.Save();
    engine.Seconds(1);
    // The argument is evaluated first: one sync is measured, and then the line lets just as many
    // bytes through. The next upload reaches the server, but the phone doesn't learn of it.
    development.server.BreakLineAfter(BytesOfSync(phone));
    phone.Save();
    engine.Frames(3);
    // Made between the lost answer and the next attempt. If the phone mistook its own upload for
    // that of another device, it would merge it and lose these coins.
    phone.state.resources->coins = 60;
    development.server.BreakLineAfter(TestServer::wholeLine);
    engine.Seconds(1);
    EXPECT_EQ(phone.state.resources->coins, 60);
    EXPECT_EQ(phone.takenOver, 0);
}

TEST_F(Sync, ALostAnswerOverAUsedConnectionUndoesNothing) {
    // Comes before signing in, so that the connections opened there are already kept and used
    // again by the syncs.
    development.server.KeepConnections();
    SignIn();
    phone.Save();
    engine.Seconds(1);
    // Only one answer gets lost; the attempts after it succeed.
    development.faultsLeft = 1;
    development.fault = Fault::LosesAnswer;
    phone.Save();
    engine.Frames(3);
    phone.state.resources->coins = 60;
    engine.Seconds(2);
    EXPECT_EQ(phone.state.resources->coins, 60);
    EXPECT_EQ(phone.takenOver, 0);
}

TEST_F(Sync, ACopyThatCantBeReadIsReplacedAndKept) {
    SignIn();
    phone.Save();
    engine.Seconds(1);
    auto record = "users/" + FirebaseAccount::userId + "/resources";
    // The closing brace is missing, so the record can't be parsed.
    served.Write(record, R"({"coins":4)");
    phone.state.resources->coins = 60;
    phone.Save();
    engine.Seconds(1);
    EXPECT_THAT(ReadTextFile(served.path / record), HasSubstr(R"("coins":60)"));
    // The unreadable text is put aside under its own name before the upload replaces it on the
    // server.
    EXPECT_THAT(Engine::Preferences().Text("PlayerState.damaged"), HasSubstr(R"({"coins":4)"));
}

TEST_F(Sync, AServerWithoutRoomKeepsTheWholeOldRecord) {
    SignIn();
    phone.state.resources->coins = 40;
    phone.Save();
    engine.Seconds(1);
    auto copy = FirebaseAccount::userDatabaseRef;
    // Exceeding the file size limit raises this signal, which would end the whole test program.
    // When it is ignored, the write fails with an error instead.
    signal(SIGXFSZ, SIG_IGN);
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    // Twenty bytes are too few for the hundred letters below. The hard limit stays as it was,
    // because otherwise the old limit couldn't be set again.
    rlimit small{20, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    EXPECT_THROW(Finish(copy.database->Update(copy.path, {{"character", std::string(100, 'x')}}), engine), Error);
    // The limit holds for the whole process, so it is lifted before anything else is written.
    // `EXPECT_THROW` goes on after a failure, so this line is reached in that case too.
    setrlimit(RLIMIT_FSIZE, &before);
    EXPECT_THAT(Finish(copy.database->Read(copy.path), engine).json,
                testing::AllOf(HasSubstr(R"("coins":40)"), Not(HasSubstr("xxx"))));
}

TEST_F(Sync, OfTwoThatUploadAtOnceOneFollowsTheOther) {
    SignIn();
    phone.Save();
    engine.Seconds(1);
    tablet.Save();
    engine.Seconds(1);
    // Both change the same record before either has seen the other's change, and both saves are
    // scheduled before the next frame runs.
    phone.state.resources->coins = 50;
    tablet.state.resources->gems = 7;
    phone.Save();
    tablet.Save();
    engine.Seconds(1);
    phone.Save();
    engine.Seconds(1);
    EXPECT_EQ(DataReader::Serialize(phone.state.resources), DataReader::Serialize(tablet.state.resources));
    // The first look of each, and the one that was late. If that was the tablet, the phone also takes over its stamp.
    EXPECT_THAT(phone.takenOver + tablet.takenOver, testing::AnyOf(3, 4));
}

TEST_F(Sync, AGameStartedWithoutTheServerDoesNotSync) {
    SetFault(Fault::FallsSilent);
    SignIn();
    EXPECT_FALSE(FirebaseAccount::fulled_initialized);
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(testing::StartsWith("Failed to get auth token")));
    phone.Save();
    engine.Seconds(1);
    // The server is well again, but the game has no sign-in. Saving must not upload anything until
    // the next start.
    SetFault(Fault::None);
    phone.Save();
    engine.Seconds(1);
    EXPECT_THAT(Written(), ElementsAre());
}

TEST_F(Sync, ErasingWaitsForTheServerAndNothingComesBack) {
    SignIn();
    phone.Save();
    auto erase = phone.sync.Run(phone.sync.Erase());
    // Asked for while the erasing is still under way. It must not bring the data back, so the
    // tablet finds nothing to take over below.
    phone.Save();
    engine.Seconds(1);
    EXPECT_TRUE(erase->IsOver());
    tablet.Save();
    engine.Seconds(1);
    EXPECT_EQ(tablet.takenOver, 0);

    SetFault(Fault::Fails);
    tablet.sync.Run(tablet.sync.Erase());
    engine.Seconds(1);
    // Erasing is sent as a PATCH as well, so its failure is logged like that of an upload.
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(testing::HasSubstr("PATCH")));
}

TEST(TwoClocks, AnUploadThatADeviceHasNeverSeenOutlivesTheStampOfItsOwnLostOne) {
    Folder served, phone, tablet;
    for (auto* folder : {&phone, &tablet}) PlayedDevice::Prepare(*folder);
    DevelopmentServer server(served.path);
    constexpr std::int64_t noon = 1'700'000'000'000, minute = 60'000;
    auto play = [&](const Folder& folder, std::int64_t clock, const std::function<void(PlayedDevice&)>& actions) {
        // Lives for one turn only. The clock can be set only after this, because the constructor
        // creates the engine.
        PlayedDevice device(folder, server.server.Address());
        Engine::Time().SetWallClock(clock);
        actions(device);
        // Otherwise the next device couldn't even sign in.
        server.server.BreakLineAfter(TestServer::wholeLine);
    };
    std::size_t bytes = 1 << 30;
    play(phone, noon, [&](auto& device) {
        device.Sync();
        // The first sync has uploaded everything, so this measures a repeated one. Subtracting
        // what the line still holds leaves the bytes of that sync in `bytes`.
        server.server.BreakLineAfter(bytes);
        device.Sync();
        bytes -= server.server.LineHolds();
    });
    play(tablet, noon + minute, &PlayedDevice::Sync);
    play(phone, noon + 60 * minute, [&](auto& device) {
        // One byte less than the sync needs, so the upload isn't completed, while the phone
        // already has a stamp of its own from an hour after noon.
        server.server.BreakLineAfter(bytes - 1);
        device.Sync();
    });
    play(tablet, noon + 3 * minute, [](auto& device) {
        device.OpenChest("tablet 1");
        device.Sync();
    });
    // The tablet's chest is from minute 3 and the phone's lost attempt from minute 60. The phone
    // has never seen the chest, so it must take it over although its own stamp is later.
    play(phone, noon + 4 * minute, [](auto& device) {
        device.Sync();
        EXPECT_EQ(device.state.equipmentData->list.size(), 1u);
    });
}

TEST(TwoDevicesInTurns, OrdinaryTurnsDontPushOutWhatWasNeverUploaded) {
    Folder served, phone, tablet;
    for (auto* folder : {&phone, &tablet}) PlayedDevice::Prepare(*folder);
    DevelopmentServer server(served.path);
    auto play = [&](const Folder& folder, const char* chest, bool isOnline) {
        PlayedDevice device(folder, server.server.Address());
        if (isOnline) device.Sync();
        // This also schedules a sync, but offline no frame follows, so nothing is sent before the
        // device ends.
        device.OpenChest(chest);
        if (isOnline) device.Sync();
        // Read while the device exists, because its engine holds the preferences. `PlayerState.1`
        // is for replaced states that were never uploaded, so it stays empty in ordinary turns.
        auto kept = Engine::Preferences().Text("PlayerState.1");
        return kept.empty() ? std::size_t(0) : ReadPlayerState(kept, "kept").equipmentData->list.size();
    };
    for (int turn = 0; turn < 2; ++turn)
        for (auto* folder : {&phone, &tablet}) EXPECT_EQ(play(*folder, "a", true), 0u) << turn;
    // The phone last synced in the third turn, with three chests, and now has four. The tablet
    // goes on from the hosted four and makes them five with "b", so the phone's own four are
    // replaced and kept in its next turn.
    play(phone, "alone", false);
    play(tablet, "b", true);
    EXPECT_EQ(play(phone, "c", true), 4u) << "three of both devices, and the one that was never uploaded";
    play(tablet, "d", true);
    EXPECT_EQ(play(phone, "e", true), 4u) << "an ordinary change of device doesn't push it out";
}

TEST(TwoDevicesInTurns, WhatTheServerHasLostIsKeptWhenTheDeviceThatWasBehindWins) {
    for (bool isDamaged : {true, false}) {
        SCOPED_TRACE(isDamaged ? "the copy is damaged" : "all data are lost");
        Folder served, phone, tablet;
        for (auto* folder : {&phone, &tablet}) PlayedDevice::Prepare(*folder);
        // Optional, so that the server can be stopped before its folder is deleted, and then
        // started anew. `play` asks for the address each time and thus finds the new one.
        std::optional<DevelopmentServer> server(served.path);
        auto play = [&](const Folder& folder, const char* chest = nullptr) {
            PlayedDevice device(folder, server->server.Address());
            device.Sync();
            if (!chest) return;
            device.OpenChest(chest);
            device.Sync();
        };
        // The tablet uploads one chest, and the phone takes it over and adds a second. The tablet
        // is then behind with one.
        play(tablet, "a");
        play(phone, "b");
        if (isDamaged) {
            auto copy = std::filesystem::directory_iterator(served.path / "users")->path();
            std::ofstream(copy / "resources") << R"({"coins":4)";
        } else {
            server.reset();
            std::filesystem::remove_all(served.path);
            server.emplace(served.path);
        }
        // With no usable copy on the server, the tablet's single chest becomes the hosted state.
        // The phone then follows it, and its own two chests must be found among the kept states.
        play(tablet);
        play(phone);
        auto kept = ReadTextFile(phone.path / "preferences" / (isDamaged ? "PlayerState.uploaded" : "PlayerState.1"));
        EXPECT_EQ(ReadPlayerState(kept, "kept").equipmentData->list.size(), 2u);
    }
}

TEST(TwoDevicesInTurns, EachKeptStateCanBePutBack) {
    Folder served, phone;
    DevelopmentServer server(served.path);
    {
        // The block ends the device, so that its engine is gone before the files are renamed.
        PlayedDevice device(phone, server.server.Address());
        device.Sync();
        // The first state has one chest and is kept as uploaded, the second has two and is kept as
        // never uploaded. This is why different files hold them.
        for (bool wasUploaded : {true, false}) {
            device.OpenChest("a");
            KeepReplacedState(device.state, wasUploaded);
        }
    }
    auto saves = phone.path / "preferences";
    for (auto [kept, chests] : {std::pair("PlayerState.uploaded", 1u), {"PlayerState.1", 2u}}) {
        // Replaces the current save. The following sync must let the restored state win over the
        // copy on the server, or the number of chests would change.
        std::filesystem::rename(saves / kept, saves / "PlayerState");
        PlayedDevice device(phone, server.server.Address());
        device.Sync();
        EXPECT_EQ(device.state.equipmentData->list.size(), chests) << kept;
    }
}

TEST(KilledTest, NoChestIsLostBetweenTwoDevices) {
    EXPECT_EQ(KillWhileSyncing(5), "");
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

    // A copy, so the other device starts with the same hero and ring as this game.
    PlayerState tablet = *state;
    tablet.resources->coins = 500;
    tablet.heroes.At("archer") = {.level = 5, .rating = 2, .name = "archer", .parts = 7};
    tablet.character = "mage";
    tablet.equipmentData->list[0].level = 3;
    // The tablet must upload its changes. If it took over this game's state instead, the test
    // would fail here.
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
    // `ring` was created before the merge and may still carry the old level. Using it must not
    // write that level back.
    EXPECT_TRUE(ring->Unequip());
    EXPECT_EQ(state->equipmentData->list[0].level, 3) << "a screen's old item can't undo what the other device did";
    EXPECT_EQ(DataReader::Serialize(state->heroes), DataReader::Serialize(tablet.heroes));
}
