#include "app/SignIn.h"

#include "core/StartOptions.h"
#include "online/account/FirebaseAccount.h"
#include "settings/catalogue/ExternalServices.h"

Routine SignIn::Init(InitializationSharedData& data, Process) {
    auto services = ExternalServices::Load(StartOptions::Current().debug);
    co_await FirebaseAccount::SignIn(services->firebaseDB);
    data.afterRuntimeInit.push_back(
        [](InitializationSharedData& data) { FirebaseAccount::SetFirstOpenTime(*data.playerState); });
}
