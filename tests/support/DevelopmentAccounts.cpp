/*
 * Keeps the users of a test server and answers their requests to sign in. A proof, such as a
 * custom token or a code, leads to a user, and Session gives this user a secret for later
 * requests. Only the users are written to accounts.json; tickets and sessions aren't. Between the
 * methods, an empty text stands for failure, which Session and Link turn into status 401.
 */
#include "support/DevelopmentAccounts.h"

#include <fmt/format.h>

#include <random>

#include "engine/data/Document.h"

static const TestServer::Answer unknownProof{.status = 401, .body = "the user is unknown"};

static std::string RandomWord() {
    std::random_device chance;
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", chance(), chance(), chance(), chance());
}

DevelopmentAccounts::DevelopmentAccounts(const std::filesystem::path& folder) : files(folder) {
    if (files.Exists("accounts.json")) users = ParseJson(files.Read("accounts.json"), "accounts.json");
}

// ---- Users

std::string DevelopmentAccounts::Find(const char* field, const std::string& value) const {
    for (auto& [id, user] : users.AsMap())
        if (user[field] == value) return id;
    return {};
}

// A new user's id is the first 20 of 32 random hex digits. The entry has to be in users before
// Change is called, which sets the field and saves.
std::string DevelopmentAccounts::FindOrAdd(const char* field, const std::string& value) {
    std::string id = Find(field, value);
    if (!id.empty()) return id;
    id = RandomWord().substr(0, 20);
    users.Set(id, Value::Map{{"name", "Player " + id.substr(0, 4)}});
    Change(id, field, value);
    return id;
}

// The user must already exist. Each change writes the whole file.
void DevelopmentAccounts::Change(const std::string& user, const char* field, Value value) {
    users.Find(user)->Set(field, std::move(value));
    files.Write("accounts.json", WriteJson(users, true));
}

std::string DevelopmentAccounts::NameOf(const std::string& user) const {
    return users[user]["name"].AsText();
}

void DevelopmentAccounts::Rename(const std::string& user, const std::string& name) {
    Change(user, "name", name);
}

// ---- Proofs and tokens for signing in

std::string DevelopmentAccounts::Issue(Tickets& tickets, const std::string& owner, std::int64_t now) {
    // Expired tickets are cleared when the next one is issued. A ticket whose expires equals now
    // is already over, as in Redeem and UserOf.
    std::erase_if(tickets, [&](auto& ticket) { return ticket.second.expires <= now; });
    return tickets.emplace(RandomWord(), Ticket{owner, now + tokenLifetime}).first->first;
}

// extract takes the ticket out even if it has expired, so it can be redeemed only once.
std::string DevelopmentAccounts::Redeem(Tickets& tickets, const std::string& ticket, std::int64_t now) {
    auto taken = tickets.extract(ticket);
    return taken && now < taken.mapped().expires ? taken.mapped().owner : "";
}

std::string DevelopmentAccounts::IssueCustomToken(const std::string& device, std::int64_t now) {
    return Issue(customTokens, FindOrAdd("device", device), now);
}

// Unlike Redeem, this leaves the token in place, so it works until it expires.
std::string DevelopmentAccounts::UserOf(const std::string& token, std::int64_t now) const {
    auto found = tokens.find(token);
    return found != tokens.end() && now < found->second.expires ? found->second.owner : "";
}

TestServer::Answer DevelopmentAccounts::Session(const std::string& user) {
    if (user.empty()) return unknownProof;
    std::string secret = RandomWord();
    sessions[secret] = user;
    return {.body = WriteJson(Value::Map{{"id", user}, {"name", NameOf(user)}, {"session", secret}})};
}

TestServer::Answer DevelopmentAccounts::Link(const std::string& user, const std::string& profile) {
    if (profile.empty()) return unknownProof;
    // A profile can't go to a second user, but linking it to the same user again is allowed.
    if (auto owner = Find("profile", profile); !owner.empty() && owner != user)
        return {.status = 409, .body = "another user has this profile"};
    Change(user, "profile", profile);
    return Session(user);
}

TestServer::Answer DevelopmentAccounts::Answer(const std::string& way, const Value& request, std::int64_t now) {
    auto& proof = request["proof"].AsText();
    if (way == "custom") return Session(Redeem(customTokens, proof, now));
    // The proof plays no part here: a fresh random word leads to a new user at each request.
    if (way == "anonymous") return Session(FindOrAdd("anonymous", RandomWord()));
    if (way == "code") {
        std::string profile = Redeem(codes, proof, now);
        return profile.empty() ? unknownProof : Session(FindOrAdd("profile", profile));
    }
    // The ways below act for a user who has already signed in, so the session is checked first.
    // Only link needs a proof as well.
    auto session = sessions.find(request["session"].AsText());
    if (session == sessions.end()) return unknownProof;
    auto& user = session->second;
    if (way == "token") return {.body = Issue(tokens, user, now)};
    if (way == "link") return Link(user, Redeem(codes, proof, now));
    if (way != "unlink") return {.status = 404, .body = "there is no such request"};
    Change(user, "profile", {});
    return Session(user);
}
