/*
 * Carries out the HTTP side of signing in. Enter() sends a proof through Post(), lets
 * ReadSession() turn the answer into a session and stores it, and Post() then sends that session's
 * secret with later requests. FreshToken() needs such a session, so a successful Enter() must come
 * before it.
 */
#include "online/account/HttpAccounts.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/data/Document.h"
#include "engine/system/Http.h"

/// Ids and tokens are used in paths, addresses and headers. Returns whether the text is safe there.
static bool IsPlainWord(const std::string& text) {
    auto isPlain = [](unsigned char letter) { return std::isalnum(letter) || letter == '-' || letter == '_'; };
    return !text.empty() && std::ranges::all_of(text, isPlain);
}

HttpAccounts::Session HttpAccounts::ReadSession(const std::string& answer) {
    try {
        Value read = ParseJson(answer, "a session");
        Session session{{read["id"].AsText(), read["name"].AsText()}, read["session"].AsText()};
        // An id with a slash, such as "a/b", fails here and ends in the same error as unreadable
        // JSON.
        if (IsPlainWord(session.user.id)) return session;
    } catch (const std::exception&) {  // not logged, because the parser's message can contain the secret
    }
    throw Error("the sign-in's answer names no user");
}

// The texts are taken by value because the coroutine can outlive its caller's arguments.
Task<std::string> HttpAccounts::Post(std::string way, std::string proof) {
    Value body = Value::Map{{"proof", proof}, {"session", session ? session->secret : ""}};
    HttpRequest request{.address = address + "/accounts/" + way, .method = "POST", .body = WriteJson(body)};
    HttpAnswer answer = co_await Engine::Http().Send(request);
    if (!answer.IsGood()) throw Error(fmt::format("{}: {}", WithoutSecrets(request.address), answer.error));
    co_return answer.body;
}

Task<IAccounts::User> HttpAccounts::Enter(std::string way, std::string proof) {
    std::string answer = co_await Post(way, proof);
    // ReadSession() throws before the assignment, so a failed answer leaves the former session in
    // place.
    session = ReadSession(answer);
    co_return session->user;
}

Task<> HttpAccounts::Unlink() {
    co_await Enter("unlink", "");
}

Task<std::string> HttpAccounts::FreshToken() {
    if (!session) throw Error("nobody is signed in");
    std::string token = co_await Post("token", "");
    if (!IsPlainWord(token)) throw Error("the sign-in's answer is no token");
    co_return token;
}
