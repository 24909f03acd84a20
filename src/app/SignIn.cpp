/*
 * Starts the sign-in in any case, but lets the loading wait for its end only if there is a
 * network. The check of the first open time is queued until the services exist.
 */
#include "app/SignIn.h"

#include "engine/Engine.h"
#include "engine/system/Device.h"
#include "online/account/FirebaseAccount.h"

Routine SignIn::Init(InitializationSharedData& data, Process) {
    data.afterRuntimeInit.push_back([](InitializationSharedData&) { FirebaseAccount::CheckFirstOpenTime(); });
    auto signIn = FirebaseAccount::Initialize();
    if (Engine::Device().HasNetwork())
        co_await signIn;
    else
        // After the timeout, signIn goes on in the background.
        co_await IsOverWithin(signIn, Constants::Timeouts::stateSyncTimeout);
}
