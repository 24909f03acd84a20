#include "online/account/FirebaseAccount.h"

#include <fmt/format.h>

#include "core/time/TimeUtils.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/system/Device.h"
#include "online/sync/HttpDatabase.h"
#include "settings/balance/DataReader.h"
#include "state/records/PlayerState.h"

static void ForgetWithEngine() {
    Engine::Ending().Subscribe([] {
        FirebaseAccount::userDatabaseRef = {};
        FirebaseAccount::privateUserState = {};
        FirebaseAccount::fulled_initialized = false;
    });
}

Task<> FirebaseAccount::SignIn(std::string databaseAddress) {
    ForgetWithEngine();
    if (databaseAddress.empty()) {
        Log::Info("AUTH: no server is set; the game stays on this device");
        co_return;
    }
    std::string id = Engine::Device().Id();
    userDatabaseRef = {std::make_shared<HttpDatabase>(databaseAddress), "users/" + id};
    try {
        std::string text = co_await userDatabaseRef.database->Read("readonly-users/" + id);
        if (!text.empty()) privateUserState = DataReader::Deserialize<PrivateUserState>(text, "the private user state");
        fulled_initialized = true;
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("AUTH: the game stays on this device: {}", error.what()));
    }
}

Task<std::string> FirebaseAccount::GetAPIToken() {
    if (!fulled_initialized) throw Error("nobody is signed in");
    co_return Engine::Device().Id();
}

void FirebaseAccount::SetFirstOpenTime(PlayerState& state) {
    constexpr std::int64_t beforeItWasKept = 1568015741;
    if (state.first_open_time != 0) return;
    state.first_open_time = state.level->current == 0 ? TimeUtils::Now() / 1000 : beforeItWasKept;
}
