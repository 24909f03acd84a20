/*
 * Loads the saved player state, lets Firebase replace parts of it if it is ready, and hands over
 * the result.
 */
#include "state/PlayerStateLoad.h"

#include "state/FirebaseDataSyncAdapter.h"
#include "state/OldPreferences.h"
#include "state/PlayerState.h"
#include "state/PlayerStateFile.h"
#include "state/SyncDataMerger.h"

Routine PlayerStateLoad::Init(InitializationSharedData& data, Process) {
    auto state = std::make_shared<PlayerState>(LoadPlayerState());
    state->Migration(nullptr, nullptr);
    auto takeOver = [&](const PlayerState& newer) {
        ForgetOldPreferences();
        SyncDataMerger::Merge(*state, newer);
        state->Migration(nullptr, nullptr);
    };
    // Awaited because `takeOver` refers to locals of this coroutine, and `state` is moved away
    // right after.
    if (FirebaseDataSyncAdapter::IsReady()) co_await FirebaseDataSyncAdapter::Download(*state, takeOver);
    data.playerState = std::move(state);
}
