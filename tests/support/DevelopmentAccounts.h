#pragma once

#include <filesystem>
#include <map>

#include "engine/data/Value.h"
#include "engine/system/Files.h"
#include "support/TestServer.h"

/// The user accounts of the development server. Users are saved in its folder. Tokens, sessions and codes are
/// valid until the server is stopped.
class DevelopmentAccounts {
public:
    static constexpr std::int64_t tokenLifetime = 3'600'000;

    explicit DevelopmentAccounts(const std::filesystem::path& folder);

    /// A token with which the user of this device can sign in. The first call for a device adds its user.
    std::string IssueCustomToken(const std::string& device, std::int64_t now);
    std::string IssueCode(const std::string& profile, std::int64_t now) { return Issue(codes, profile, now); }
    /// Answers a request to "/accounts/WAY", see HttpAccounts.
    TestServer::Answer Answer(const std::string& way, const Value& request, std::int64_t now);
    /// The id of the user who has this token, or an empty text if the token is unknown or has expired.
    std::string UserOf(const std::string& token, std::int64_t now) const;

    std::string NameOf(const std::string& user) const;
    void Rename(const std::string& user, const std::string& name);

private:
    struct Ticket {
        std::string owner;
        std::int64_t expires;
    };
    using Tickets = std::map<std::string, Ticket>;
    static std::string Issue(Tickets&, const std::string& owner, std::int64_t now);
    static std::string Redeem(Tickets&, const std::string& ticket, std::int64_t now);

    std::string Find(const char* field, const std::string& value) const;
    std::string FindOrAdd(const char* field, const std::string& value);
    void Change(const std::string& user, const char* field, Value);
    TestServer::Answer Session(const std::string& user);
    TestServer::Answer Link(const std::string& user, const std::string& profile);

    Files files;
    Value users = Value::Map();  // by id, with name, device and profile
    Tickets customTokens, codes, tokens;
    std::map<std::string, std::string> sessions;
};
