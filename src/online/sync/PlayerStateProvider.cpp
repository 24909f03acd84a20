/*
 * Puts another state into the object that the running game refers to, instead of exchanging that
 * object. `TakeOver` and `Replace` both end in `Follow`, which migrates the data before the
 * services reload, and raises the signal last.
 */
#include "online/sync/PlayerStateProvider.h"

#include "core/Runtime.h"
#include "online/sync/SyncDataMerger.h"
#include "settings/balance/BalanceDataProvider.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"

PlayerStateProvider::PlayerStateProvider(PlayerState& state, const GameSettings& settings)
    : DataSyncModule(state, [this](const PlayerState& newer) { TakeOver(newer); }), state(state), settings(settings) {}

void PlayerStateProvider::TakeOver(const PlayerState& newer) {
    // Must be asked before the merge, which changes `state`.
    bool wasUploaded = FirebaseDataSyncAdapter::IsUploaded(state);
    KeepReplacedState(state, wasUploaded);  // throws if the disk is full, so that nothing is replaced
    if (!wasUploaded) isReplacementUnreported = true;
    SyncDataMerger::Merge(state, newer);
    Follow();
}

void PlayerStateProvider::Replace(const PlayerState& other) {
    // Assigns everything, also the records that `Merge` leaves out, and keeps no copy of the old
    // state.
    state = other;
    Follow();
}

void PlayerStateProvider::Follow() {
    state.Migration(BalanceDataProvider::LoadBalanceData().get(), &settings);
    Runtime::ResourceSettings().Reload();
    Runtime::PlayerSettings().Reload();
    Runtime::EquipData().Reload();
    OnReplaced.Raise();
}
