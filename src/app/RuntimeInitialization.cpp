/*
 * Brings the player's state in line with the balance, creates the services of `Runtime`, and then
 * runs the actions that other services have queued in `afterRuntimeInit`, as SignIn does. The
 * testers' screens are loaded first, so that they are in the constants when `Fill` hands these on.
 */
#include "app/RuntimeInitialization.h"

#include "core/Runtime.h"
#include "core/StartOptions.h"
#include "engine/base/Log.h"
#include "engine/world/Template.h"
#include "online/account/FirebaseAccount.h"
#include "settings/balance/BalanceDataProvider.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"

/// Loads the testers' screens, only when they are needed: the start of the game must stay fast for players.
static void LoadTesterScreens(ConstantGameSettings& constants) {
    constants.isDebug = true;
    constants.debugUI = LoadAsset<Template>("DebugUI");
    constants.prefManualSceneVariantSelector = LoadAsset<Template>("ManualSceneVariantSelector");
    constants.prefManualSectionSelector = LoadAsset<Template>("ManualSectionSelector");
}

Routine RuntimeInitialization::Init(InitializationSharedData& data, Process) {
    if (FirebaseAccount::privateUserState.is_debug || StartOptions::Current().debug)
        LoadTesterScreens(*data.constantGameSettings);
    // The queued actions may use the services, so `Fill` has to come before the loop.
    Fill(data);
    for (auto& action : data.afterRuntimeInit) try {
            action(data);
        } catch (...) {
            // The try is inside the loop: an action that throws is logged, and the ones after it
            // still run.
            Log::Caught(Title());
        }
    co_return;
}

void RuntimeInitialization::Fill(InitializationSharedData& data) {
    auto balance = BalanceDataProvider::LoadBalanceData();
    data.playerState->Migration(balance.get(), data.gameSettings.get());
    data.constantGameSettings->resourceSettings->Init(*data.playerState, *data.gameSettings);
    Runtime::CreateServices(data.constantGameSettings, data.gameSettings, data.playerState);
}
