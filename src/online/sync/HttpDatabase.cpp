#include "online/sync/HttpDatabase.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/system/Http.h"
#include "online/account/FirebaseAccount.h"

static Task<std::string> Ask(HttpRequest request) {
    std::string token = co_await FirebaseAccount::GetAPIToken();
    request.headers.emplace_back("Authorization", "Bearer " + token);
    HttpAnswer answer = co_await Engine::Http().Send(request);
    if (answer.status == 401) FirebaseAccount::TokenRefused();
    if (!answer.IsGood())
        throw Error(fmt::format("{} {}: {}", request.method, WithoutSecrets(request.address), answer.error));
    co_return answer.body == "null" ? "" : answer.body;
}

static Task<> Tell(HttpRequest request) {
    co_await Ask(std::move(request));
}

Task<std::string> HttpDatabase::Read(std::string path) {
    return Ask({.address = address + "/" + path});
}
Task<> HttpDatabase::Write(std::string path, std::string json) {
    return Tell({.address = address + "/" + path, .method = "PUT", .body = std::move(json)});
}
Task<> HttpDatabase::Remove(std::string path) {
    return Tell({.address = address + "/" + path, .method = "DELETE"});
}
