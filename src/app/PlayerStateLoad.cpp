#include "app/PlayerStateLoad.h"

#include "engine/system/Preferences.h"
#include "engine/text/Terms.h"
#include "online/sync/FirebaseDataSyncAdapter.h"
#include "online/sync/SyncDataMerger.h"
#include "state/records/PlayerState.h"
#include "state/saving/OldPreferences.h"
#include "state/saving/PlayerStateFile.h"

std::string PlayerStateLoad::Advice() const {
    if (isRead) return {};
    return FillIn(Engine::Terms().Find("saving.damaged"),
                  {Engine::Preferences().Path(Constants::Paths::PlayerStateKey)});
}

Routine PlayerStateLoad::Init(InitializationSharedData& data, Process) {
    auto state = std::make_shared<PlayerState>(LoadPlayerState());
    state->Migration(nullptr, nullptr);
    isRead = true;
    auto takeOver = [&](const PlayerState& newer) {
        ForgetOldPreferences();
        SyncDataMerger::Merge(*state, newer);
        state->Migration(nullptr, nullptr);
    };
    if (FirebaseDataSyncAdapter::IsReady()) co_await FirebaseDataSyncAdapter::Download(*state, takeOver);
    data.playerState = std::move(state);
}
