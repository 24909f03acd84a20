/*
 * Signs the player in to Firebase while the game starts.
 */
#include "core/SignIn.h"

#include "StartOptions.h"
#include "online/FirebaseAccount.h"
#include "settings/ExternalServices.h"

Routine SignIn::Init(InitializationSharedData& data, Process) {
    auto services = ExternalServices::Load(StartOptions::Current().debug);
    co_await FirebaseAccount::SignIn(services->firebaseDB);
    // Queued instead of called, because RuntimeInitialization runs these actions after it has
    // migrated the player's state.
    data.afterRuntimeInit.push_back(
        [](InitializationSharedData& data) { FirebaseAccount::SetFirstOpenTime(*data.playerState); });
}
