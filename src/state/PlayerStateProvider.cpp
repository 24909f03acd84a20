/*
 * Merges a newer player state into the running game. `state` is changed in place, so code that
 * refers to it sees the new data.
 */
#include "state/PlayerStateProvider.h"

#include "core/Runtime.h"
#include "settings/BalanceDataProvider.h"
#include "state/EquipData.h"
#include "state/PlayerSettings.h"
#include "state/PlayerState.h"
#include "state/ResourceSettings.h"
#include "state/SyncDataMerger.h"

PlayerStateProvider::PlayerStateProvider(PlayerState& state, const GameSettings& settings)
    : DataSyncModule(state, [this](const PlayerState& newer) { TakeOver(newer); }), state(state), settings(settings) {}

void PlayerStateProvider::TakeOver(const PlayerState& newer) {
    SyncDataMerger::Merge(state, newer);
    state.Migration(BalanceDataProvider::LoadBalanceData().get(), &settings);
    // Reloading comes last because the counters of ResourceSettings hold copies of numbers that
    // the merge and the migration may change.
    Runtime::ResourceSettings().Reload();
    Runtime::PlayerSettings().Reload();
    Runtime::EquipData().Reload();
}
