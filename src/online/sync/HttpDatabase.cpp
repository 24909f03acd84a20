/*
 * Both methods go through `Ask`, which adds the player's token and throws on failure. An answer
 * with status 412 gets through, so that `Update` can return false for it.
 */
#include "online/sync/HttpDatabase.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/data/Document.h"
#include "engine/system/Http.h"
#include "online/account/FirebaseAccount.h"

constexpr int preconditionFailed = 412;

static Task<HttpAnswer> Ask(HttpRequest request) {
    std::string token = co_await FirebaseAccount::GetAPIToken();
    request.headers.emplace_back("Authorization", "Bearer " + token);
    HttpAnswer answer = co_await Engine::Http().Send(request);
    if (answer.status == 401) FirebaseAccount::TokenRefused();
    if (!answer.IsGood() && answer.status != preconditionFailed)
        throw Error(fmt::format("{} {}: {}", request.method, WithoutSecrets(request.address), answer.error));
    co_return answer;
}

Task<IJsonDatabase::Node> HttpDatabase::Read(std::string path) {
    auto answer = co_await Ask({.address = address + "/" + path});
    // The server writes `null` for a path without a value, which becomes an empty body here.
    co_return Node{answer.body == "null" ? "" : answer.body, answer.Header("ETag")};
}

Task<bool> HttpDatabase::Update(std::string path, Value::Map children, std::string version) {
    HttpRequest request{.address = address + "/" + path, .method = "PATCH", .body = WriteJson(std::move(children))};
    // An empty version sends no condition, so the children are then replaced whatever has changed
    // meanwhile.
    if (!version.empty()) request.headers.emplace_back("If-Match", version);
    auto answer = co_await Ask(std::move(request));
    co_return answer.status != preconditionFailed;
}
