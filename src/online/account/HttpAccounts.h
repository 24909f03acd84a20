#pragma once

#include "engine/services/Services.h"

/// Signs in at our own server. For each way of signing in, a proof is posted to "/accounts/WAY". The answer contains
/// the user and a session. The session is only kept in memory, and used to get new tokens.
class HttpAccounts : public IAccounts {
public:
    explicit HttpAccounts(std::string address) : address(std::move(address)) {}

    struct Session {
        User user;
        std::string secret;
    };
    /// Throws if the answer doesn't contain a user with an id that is safe in a path. The message never contains parts
    /// of the answer, because that has secrets.
    static Session ReadSession(const std::string& answer);

    std::optional<User> Current() const override { return session ? std::optional(session->user) : std::nullopt; }
    Task<User> SignIn(std::string token) override { return Enter("custom", std::move(token)); }
    Task<User> SignInAnonymously() override { return Enter("anonymous", ""); }
    Task<User> SignInWithCode(std::string code) override { return Enter("code", std::move(code)); }
    Task<User> Link(std::string code) override { return Enter("link", std::move(code)); }
    Task<> Unlink() override;
    Task<std::string> FreshToken() override;

private:
    Task<User> Enter(std::string way, std::string proof);
    Task<std::string> Post(std::string way, std::string proof);

    std::string address;
    std::optional<Session> session;
};
