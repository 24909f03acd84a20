/*
 * Prepares the shared start data for play. Init() first settles the debug flag, then Fill()
 * migrates the player's state and creates the runtime services from it, and at last the actions
 * that earlier start steps have queued in `afterRuntimeInit` run.
 */
#include "core/RuntimeInitialization.h"

#include "StartOptions.h"
#include "core/ConstantGameSettings.h"
#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "online/FirebaseAccount.h"
#include "settings/BalanceDataProvider.h"
#include "settings/GameSettings.h"
#include "state/PlayerState.h"
#include "state/ResourceSettings.h"

Routine RuntimeInitialization::Init(InitializationSharedData& data, Process) {
    if (FirebaseAccount::privateUserState.is_debug || StartOptions::Current().debug)
        data.constantGameSettings->isDebug = true;
    Fill(data);
    // Each action has a try of its own, so one that fails is logged and the others still run. An
    // error from Fill() isn't caught here and ends the routine.
    for (auto& action : data.afterRuntimeInit) try {
            action(data);
        } catch (...) {
            Log::Caught(Title());
        }
    co_return;
}

void RuntimeInitialization::Fill(InitializationSharedData& data) {
    auto balance = BalanceDataProvider::LoadBalanceData();
    // Migration comes first, so that the resource settings and the services get the migrated
    // state.
    data.playerState->Migration(balance.get(), data.gameSettings.get());
    data.constantGameSettings->resourceSettings->Init(*data.playerState, *data.gameSettings);
    Runtime::CreateServices(data.constantGameSettings, data.gameSettings, data.playerState);
}
