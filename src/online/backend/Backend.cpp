#include "online/backend/Backend.h"

#include <fmt/format.h>

#include "core/StartOptions.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/system/Device.h"
#include "engine/system/Http.h"
#include "online/account/FirebaseAccount.h"
#include "settings/catalogue/ExternalServices.h"

/// Removes the secret from a text that will be logged, because a server's answer can contain parts of the request.
static std::string Without(std::string text, const std::string& secret) {
    if (secret.empty()) return text;
    for (auto place = text.find(secret); place != text.npos; place = text.find(secret, place + 3))
        text.replace(place, secret.size(), "***");
    return text;
}

static void LogFailure(const BackendCall& call, const HttpAnswer& answer, const std::string& token) {
    bool mayBeAToken = !call.withToken && answer.status / 100 == 2;
    auto said = mayBeAToken ? "" : Without(Without(answer.body, token), Engine::Device().Id()).substr(0, 500);
    std::string text = fmt::format("{} {}:{}", call.failure, answer.status, said);
    call.level == LogLevel::Error ? Log::Error(text) : Log::Warning(text);
}

Task<std::optional<std::string>> TryAsk(BackendCall call) {
    // Testers sign in at the server for development, but profiles and leaderboard are those of all players.
    bool isDev = StartOptions::Current().debug && !call.withToken;
    HttpRequest request{.address = ExternalServices::Load(isDev)->leaderboard + call.path,
                        .method = call.method,
                        .body = call.body,
                        .headers = {{"Content-Type", "application/json"}}};
    std::string token;
    if (call.withToken) {
        token = co_await FirebaseAccount::GetAPIToken();
        request.address += "?access_token=" + token;
    }
    HttpAnswer answer = co_await Engine::Http().Send(request);
    if (answer.status == 200 && (answer.IsGood() || call.onlyStatusCounts)) co_return answer.body;
    if (answer.status == 401) FirebaseAccount::TokenRefused();
    LogFailure(call, answer, token);
    co_return std::nullopt;
}

Task<std::string> Ask(BackendCall call) {
    auto answer = co_await TryAsk(call);
    if (!answer) throw Error(call.failure);
    co_return *answer;
}
