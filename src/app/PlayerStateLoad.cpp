#include "app/PlayerStateLoad.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/system/Preferences.h"
#include "engine/text/Terms.h"
#include "online/account/FirebaseAccount.h"
#include "online/sync/FirebaseDataSyncAdapter.h"
#include "online/sync/PlayerStateProvider.h"
#include "online/sync/SyncDataMerger.h"
#include "settings/balance/RawDataProvider.h"
#include "state/records/PlayerState.h"
#include "state/saving/OldPreferences.h"
#include "state/saving/PlayerStateFile.h"

std::string PlayerStateLoad::Advice() const {
    if (isRead) return {};
    return FillIn(Engine::Terms().Find("saving.damaged"),
                  {Engine::Preferences().Path(Constants::Paths::PlayerStateKey)});
}

Routine PlayerStateLoad::Init(InitializationSharedData& data, Process) {
    std::string saved = RawDataProvider::GetRawPlayerState();
    auto state = std::make_shared<PlayerState>();
    std::exception_ptr damage;
    try {
        *state = LoadPlayerState();
    } catch (...) {
        damage = std::current_exception();
    }
    state->Migration(nullptr, nullptr);
    bool isTakenOver = false;
    auto takeOver = [&](const PlayerState& newer) {
        if (!saved.empty()) {
            bool wasUploaded = !damage && FirebaseDataSyncAdapter::IsUploaded(*state);
            damage ? KeepReplacedSave(saved) : KeepReplacedSave(*state, wasUploaded);
            if (!wasUploaded)
                data.afterRuntimeInit.push_back(
                    [](auto&) { Runtime::PlayerStateProvider().isReplacementUnreported = true; });
        }
        ForgetOldPreferences();
        SyncDataMerger::Merge(*state, newer);
        state->Migration(nullptr, nullptr);
        isTakenOver = true;
    };
    if (FirebaseDataSyncAdapter::IsReady()) try {
            co_await FirebaseDataSyncAdapter::Download(*state, takeOver);
            bool isReadable = !damage || isTakenOver;
            if (isReadable && FirebaseAccount::HasStateOfAnotherUser() && SavePlayerState(*state))
                FirebaseAccount::EndUserSwitch();
        } catch (const std::exception& error) {
            Log::Warning(
                fmt::format("The game goes on with this device's state, until the next sync: {}", error.what()));
        }
    if (damage && !isTakenOver) std::rethrow_exception(damage);
    isRead = true;
    data.playerState = std::move(state);
}
