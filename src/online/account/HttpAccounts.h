#pragma once

#include "engine/services/Services.h"

/// Signs in at our own server. Each way of signing in posts its proof to "/accounts/WAY". The answer has the user and a
/// session, which is kept in memory and used to get fresh tokens.
class HttpAccounts : public IAccounts {
public:
    explicit HttpAccounts(std::string address) : address(std::move(address)) {}

    struct Session {
        User user;
        std::string secret;
    };
    /// Throws unless the answer has a user whose id is safe in a path. The error never quotes the answer, which has
    /// secrets.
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
