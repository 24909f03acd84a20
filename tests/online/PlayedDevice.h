#pragma once

#include "core/StartOptions.h"
#include "online/account/FirebaseAccount.h"
#include "online/sync/DataSyncModule.h"
#include "online/sync/SyncDataMerger.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"
#include "support/DevelopmentServer.h"
#include "support/Folder.h"

/// One of several devices of a player, with its save. The player is signed in. Only one device can run at a time.
struct PlayedDevice {
    static constexpr int coinsAtFirst = 1'000'000, price = 10;

    PlayedDevice(const Folder& folder, const std::string& server) : engine({.data = folder.path}) {
        StartOptions options;
        options.server = server;
        StartOptions::SetCurrent(options);
        auto signIn = FirebaseAccount::Initialize();
        while (!signIn.IsOver()) engine.Frame(1 / 60.f);
        state = LoadPlayerState();
        state.Migration(nullptr, nullptr);
        if (!state.resources) state.resources.emplace().coins = coinsAtFirst;
    }
    ~PlayedDevice() { StartOptions::SetCurrent({}); }
    /// Gives the device the same id as all others, so that all of them belong to the same player.
    static void Prepare(const Folder& folder) { folder.Write("preferences/device.id", "the player"); }

    /// Pays for a chest and adds its content. This changes two records of the save.
    void OpenChest(const std::string& name) {
        state.resources->coins -= price;
        state.equipmentData->list.push_back({.id = name});
        SavePlayerState(state);
        sync.SyncSchedule();
    }
    void Sync() {
        sync.SyncSchedule();
        while (sync.IsSyncing()) engine.Frame(1 / 60.f);
    }

    Engine engine;
    PlayerState state;
    DataSyncModule sync{state, [this](const PlayerState& newer) {
                            KeepReplacedState(state, FirebaseDataSyncAdapter::IsUploaded(state));
                            SyncDataMerger::Merge(state, newer);
                        }};
};
