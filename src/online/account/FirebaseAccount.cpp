/*
 * Signs the player in, supplies tokens for requests to the server and handles the change to
 * another user when a profile is linked. Initialize() creates the kit and the database, signs in
 * through NewAuthLogic() and reads the user's data in LoadUser(); without an address, or if a step
 * throws, the game goes on locally. GetAPIToken() reuses a token until it expires or is refused,
 * then fetches a new one. Working state lives in Account, while the user's id, database node and
 * private record are static members, with fulled_initialized set after them as the sign that they
 * are ready.
 */
#include "online/account/FirebaseAccount.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "core/StartOptions.h"
#include "core/time/TimeUtils.h"
#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/base/Guarded.h"
#include "engine/base/Log.h"
#include "engine/system/Preferences.h"
#include "engine/system/ProtectedStorage.h"
#include "online/account/HttpAccounts.h"
#include "online/backend/AuthApi.h"
#include "online/kits/AdsStats.h"
#include "online/sync/HttpDatabase.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/balance/DataReader.h"
#include "settings/catalogue/ExternalServices.h"
#include "state/records/PlayerState.h"

namespace {

constexpr const char* socialKey = "auth.social.enabled";
constexpr const char* switchedKey = "auth.switched.to";

// Used until SetGameService() is called, so callers need no null check. Its missing code counts as
// a disabled service.
struct NoGameService : IGameService {
    Task<std::optional<std::string>> Authenticate() override { co_return std::nullopt; }
    Task<std::string> AnotherCode() override { co_return ""; }
};

struct Account {
    bool initialized = false;
    std::shared_ptr<IGameService> gameService = std::make_shared<NoGameService>();
    std::unique_ptr<IAccounts> kit;  // nullptr if there is no server
    std::shared_ptr<IJsonDatabase> database;
    ProtectedStorage apiToken{"apiToken"};
    // Empty means that the next request must fetch a token, whatever apiToken still holds.
    std::optional<DateTime> lastAPITokenRetrieval;
    std::optional<Task<std::string>> fetch;  // callers that need a token at the same time share this request

    // The static members outlive this object, so they are cleared with it. Otherwise the next
    // Account would begin with the former user's data.
    ~Account() {
        FirebaseAccount::userId.clear();
        FirebaseAccount::userDatabaseRef = {};
        FirebaseAccount::privateUserState = {};
        FirebaseAccount::fulled_initialized = false;
    }
};

Account& CurrentAccount() {
    return EngineLocal<Account>();
}

void LogAuth(const std::string& text) {
    Log::Info("<color=white>AUTH:</color> " + text);
}

/// Signing in must succeed even if the status can't be saved, for example because the disk is full.
void StoreStatus(SocialAuthStatus status) {
    Guarded("AUTH", [&] {
        if (status != FirebaseAccount::StoredSocialAuthStatus()) Engine::Preferences().Set(socialKey, int(status));
    });
}

// No code and an empty code differ: the first means that the service is disabled, the second that
// it is there but gave nothing to sign in with.
Task<std::optional<std::string>> AskGameService() {
    auto code = co_await CurrentAccount().gameService->Authenticate();
    LogAuth(code ? "the game service gave its code" : "the game service is disabled");
    co_return code;
}

}  // namespace

// ---- Signing in

void FirebaseAccount::SetGameService(std::shared_ptr<IGameService> service) {
    CurrentAccount().gameService = std::move(service);
}

SocialAuthStatus FirebaseAccount::StoredSocialAuthStatus() {
    return SocialAuthStatus(Engine::Preferences().Int(socialKey));
}

bool FirebaseAccount::HasServer() {
    // True as soon as the kit exists, which is before the sign-in is over and also after it has
    // failed.
    return CurrentAccount().kit != nullptr;
}

Task<> FirebaseAccount::Initialize() {
    // The flag is set before the first wait, so a second call during the sign-in returns at once
    // and doesn't wait for it. A failed attempt isn't repeated either.
    if (std::exchange(CurrentAccount().initialized, true)) co_return;
    std::string address = ExternalServices::Load(StartOptions::Current().debug)->firebaseDB;
    if (address.empty()) co_return LogAuth("no server is set; the game stays on this device");
    CurrentAccount().kit = std::make_unique<HttpAccounts>(address);
    CurrentAccount().database = std::make_shared<HttpDatabase>(address);
    try {
        co_await NewAuthLogic();
        co_await LoadUser();
        // If the game didn't wait for the sign-in, the time of the player's first start was reported without a user. So
        // it is reported again.
        if (Runtime::IsCreated()) CheckFirstOpenTime();
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("AUTH: the game stays on this device: {}", error.what()));
    }
}

Task<> FirebaseAccount::NewAuthLogic() {
    auto& kit = *CurrentAccount().kit;
    auto status = StoredSocialAuthStatus();
    std::optional<std::string> code;
    // A status other than these two means that the service isn't asked again at the start of the
    // game.
    if (status == SocialAuthStatus::Unknown || status == SocialAuthStatus::Enabled)
        code = co_await AskGameService();
    else
        LogAuth("the game service is skipped");
    // Only an unknown status is decided by the answer. If the service was enabled before and gives
    // no code this time, it stays enabled.
    if (status == SocialAuthStatus::Unknown) status = code ? SocialAuthStatus::Enabled : SocialAuthStatus::Disabled;

    // A failure here isn't final, because the custom token below remains as a second way in.
    if (code && !code->empty()) try {
            co_await kit.SignInWithCode(*code);
            LogAuth("signed in by the game service");
        } catch (const std::exception& error) {
            Log::Warning(fmt::format("AUTH: the game service's code failed or has expired: {}", error.what()));
        }
    // Skipped if the kit has a user, whether from the code above or from before.
    if (!kit.Current()) {
        LogAuth("<color=green>Custom token</color>");
        std::string token = co_await AuthApi::GetAuthToken();
        co_await kit.SignIn(token);
    }
    // Copied, because fetching the token may change the current user.
    auto user = *kit.Current();
    LogAuth(fmt::format("User <color=white>{}</color>", user.id));
    TokenRefused();  // a token fetched during the sign-in belongs to an anonymous user
    co_await GetAPIToken();
    // FetchToken() falls back to an anonymous sign-in when it gets no token. The changed id shows
    // this, and without the check the game would go on as the wrong user.
    if (kit.Current()->id != user.id) throw Error("the server gives the user no token");
    LogAuth("got a token");
    Log::Info("<color=red>USER ID #1 : </color> " + user.id);
    // Saved last, so that a failed sign-in leaves the old status. A player whose status is unknown
    // is then asked again at the next start.
    StoreStatus(status);
}

void FirebaseAccount::SetUserId() {
    userId = CurrentAccount().kit->Current()->id;
    userDatabaseRef = GetDatabaseRefByUserId(userId);
    AdsStats::HostedAnalytics().SetUser(userId);
}

/// Sets the id of the signed-in user and the user's node in the database, and reads the user's private record.
Task<> FirebaseAccount::LoadUser() {
    // Must precede the last line, which takes readiness from the database reference set here.
    SetUserId();
    // A failed read yields a default record and no exception, so it doesn't keep the user from
    // being ready.
    privateUserState = co_await GetPrivateUserStateFromRemoteConfig(userId);
    fulled_initialized = bool(userDatabaseRef);
}

FirebaseAccount::DatabaseRef FirebaseAccount::GetDatabaseRefByUserId(const std::string& id) {
    return {CurrentAccount().database, "users/" + id};
}

// Takes the id by value, so the routine has its own copy even if userId changes while it waits.
Task<PrivateUserState> FirebaseAccount::GetPrivateUserStateFromRemoteConfig(std::string id) {
    try {
        // Caught just below, so without a server the caller gets the default record as well.
        if (!HasServer()) throw Error("no server is set");
        auto record = co_await CurrentAccount().database->Read("readonly-users/" + id);
        if (!record.json.empty())
            co_return DataReader::Deserialize<PrivateUserState>(record.json, "the private user state");
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("AUTH: no private record: {}", error.what()));
    }
    co_return PrivateUserState();
}

// Zero means that no time has been kept yet. A player still at level 0 gets the present time, and
// one who is further on gets the fixed constant, because the real first start can't be known any
// more. A time once kept isn't changed, but it is reported at each call.
void FirebaseAccount::CheckFirstOpenTime() {
    constexpr std::int64_t beforeItWasKept = 1568015741;
    auto& state = Runtime::PlayerState();
    if (state.first_open_time == 0)
        state.first_open_time = state.level->current == 0 ? TimeUtils::Now() / 1000 : beforeItWasKept;
    AdsStats::HostedAnalytics().SetProperties({{"custom_first_open_time", std::to_string(state.first_open_time)}});
}

// ---- The token for requests to the server

bool FirebaseAccount::IsTokenExpired() {
    auto& fetched = CurrentAccount().lastAPITokenRetrieval;
    // The limit itself counts as expired: with a lifetime of 100 seconds, a token is still used at
    // 99 and replaced at 100.
    return !fetched || TimeUtils::trustedUTCNow() - *fetched >= std::chrono::seconds(maxTokenLifetime);
}

void FirebaseAccount::TokenRefused() {
    // Forgetting the time is enough: the stored text stays but isn't handed out again before a new
    // fetch.
    CurrentAccount().lastAPITokenRetrieval.reset();
}

Task<std::string> FirebaseAccount::GetAPIToken() {
    if (!HasServer()) throw Error("nobody is signed in");
    if (!IsTokenExpired()) co_return CurrentAccount().apiToken.Get();
    // A request that is over is replaced, even if it failed, so an error reaches those who shared
    // it and the next caller tries anew.
    if (!CurrentAccount().fetch || CurrentAccount().fetch->IsOver()) CurrentAccount().fetch = FetchToken();
    // A copy of its own, since another caller may replace the shared one during the wait.
    auto fetch = *CurrentAccount().fetch;
    std::string token = co_await fetch;
    co_return token;
}

// Tries the present user first and then an anonymous one. An error in the second attempt isn't
// caught here and goes to the callers.
Task<std::string> FirebaseAccount::FetchToken() {
    auto& kit = *CurrentAccount().kit;
    std::string token;
    try {
        token = co_await kit.FreshToken();
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("AUTH: no fresh token: {}", error.what()));
    }
    // Covers both an exception above and a kit that returned an empty token.
    if (token.empty()) {
        co_await kit.SignInAnonymously();
        // The database node belongs to the former user, so it is dropped until LoadUser() has run
        // again.
        fulled_initialized = false;
        userDatabaseRef = {};
        token = co_await kit.FreshToken();
    }
    CurrentAccount().apiToken.Set(token, maxTokenLifetime);
    // Set only after success, so a failed fetch leaves the token expired.
    CurrentAccount().lastAPITokenRetrieval = TimeUtils::trustedUTCNow();
    co_return token;
}

// ---- Linking the account with a profile in the game service

static Task<bool> TryLink(std::string code) {
    try {
        co_await CurrentAccount().kit->Link(code);
        Log::Info("Link successful");
        co_return true;
    } catch (const std::exception& error) {
        Log::Error(fmt::format("AUTH: the profile wasn't linked: {}", error.what()));
    }
    co_return false;
}

/// Uploads the state of this device for the old user, before the player is signed in as another one.
static Task<> SyncOnceMore() {
    // Before a user is loaded there is no node to which the state could go.
    if (!FirebaseAccount::fulled_initialized) co_return;
    Runtime::PlayerStateProvider().DataSyncModule.SyncSchedule();
    co_await Until([] { return !Runtime::PlayerStateProvider().DataSyncModule.IsSyncing(); });
}

// Links the profile to the present user or, if that fails, signs in as the profile's user. Errors
// in the second way reach the caller, and the status isn't saved then.
Task<> FirebaseAccount::LinkAccount() {
    auto code = co_await AskGameService();
    if (!code || code->empty() || !HasServer()) co_return;
    auto& kit = *CurrentAccount().kit;
    bool linked = co_await TryLink(*code);
    if (!linked) {
        // Has to finish before the sign-in below, while the old user is still the current one.
        co_await SyncOnceMore();
        // TryLink() has already used the first code, so a new one is requested.
        std::string another = co_await CurrentAccount().gameService->AnotherCode();
        co_await kit.SignInWithCode(another);
        LogAuth("signed in by the game service");
    }
    // After a plain link the id is the same and nothing is reloaded, unless the user was never
    // fully loaded, for example because the first sign-in failed.
    if (std::string id = kit.Current()->id; id != userId || !fulled_initialized) {
        fulled_initialized = false;
        // The kept token was issued for the earlier sign-in.
        TokenRefused();
        // Must come before LoadUser(), which overwrites the old userId needed for this comparison.
        // Being saved, the mark also survives a restart.
        if (id != userId) Engine::Preferences().Set(switchedKey, id);
        co_await LoadUser();
    }
    StoreStatus(SocialAuthStatus::Enabled);
    Runtime::PlayerStateProvider().DataSyncModule.SyncSchedule();
}

bool FirebaseAccount::HasStateOfAnotherUser() {
    // True while the mark names the present user, which means that the state on this device may
    // still be the former user's. Without a user it is false.
    return !userId.empty() && Engine::Preferences().Text(switchedKey) == userId;
}

void FirebaseAccount::EndUserSwitch() {
    // A mark that names a different user is left in place.
    if (HasStateOfAnotherUser()) Engine::Preferences().Delete(switchedKey);
}

// Errors end in the log, including the one for a missing server, so the caller can't tell from the
// result whether it worked.
Task<> FirebaseAccount::UnlinkPlayGames() {
    try {
        if (!HasServer()) throw Error("nobody is signed in");
        co_await CurrentAccount().kit->Unlink();
        auto user = *CurrentAccount().kit->Current();
        Log::Info(fmt::format("Credentials successfully unlinked from user: {} ({})", user.name, user.id));
    } catch (...) {
        Log::Caught("AUTH: the profile wasn't unlinked");
    }
}
