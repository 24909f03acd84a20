/*
 * Answers the requests that reach the HTTP server. Answer first decides whether a fault applies,
 * then takes the mutex and calls Route, which chooses accounts, database, backend or a plain file
 * by the path. The mutex is held until the request is done, so the handlers share files and
 * members without locks of their own. Exceptions from them become status 507 or 400. Database
 * records are files, and a version is a hash of their JSON text.
 */
#include "support/DevelopmentServer.h"

#include <fcntl.h>
#include <fmt/format.h>

#include <cstdio>
#include <fstream>
#include <set>

#include "engine/base/Letters.h"
#include "engine/data/Document.h"
#include "engine/system/Files.h"
#include "engine/world/Assets.h"

namespace fs = std::filesystem;

static const TestServer::Answer refused{.status = 401, .body = "the token is missing, unknown or expired"};

// Accounts and leaderboard keep their files in "private", which Route doesn't serve as downloads.
// The time is computed anew for each request to the time server, so a change of `clock` has an
// effect at once.
DevelopmentServer::DevelopmentServer(fs::path folder)
    : folder(folder),
      accounts(folder / "private"),
      leaderboard(folder / "private", accounts),
      server([this](auto& request) { return Answer(request); }),
      time([this] { return TimeAnswer(Now()); }) {}

// Runs without the mutex on the time server's thread, so it may read only the atomic clock, not
// the other members.
std::int64_t DevelopmentServer::Now() const {
    using namespace std::chrono;
    return clock ? clock.load() : floor<milliseconds>(system_clock::now().time_since_epoch()).count();
}

std::string DevelopmentServer::IssueCode(const std::string& profile) {
    std::lock_guard lock(mutex);
    return accounts.IssueCode(profile, Now());
}

TestServer::Answer DevelopmentServer::Answer(const TestServer::Request& request) {
    bool isMeant = fault != Fault::None && (fault != Fault::LosesAnswer || request.method == "PATCH");
    // The count is last in the condition, so requests that the fault isn't meant for don't use it
    // up. With faultsLeft = 2, the first two matching requests fail and the third is answered
    // normally.
    bool isFaulty = isMeant && request.path.starts_with(faultyPath) && faultsLeft-- > 0;
    switch (isFaulty ? fault.load() : Fault::None) {
        case Fault::None:
        // This fault must still reach Route, so that the upload is saved. The other faults return
        // before anything has changed.
        case Fault::LosesAnswer:
            break;
        case Fault::HangsUp:
            return {.body = "{\"miscData\":{\"stateTimeStamp\":9", .cutAfter = 20};
        case Fault::FallsSilent:
            return {.body = "{}", .holdAfter = 1};
        case Fault::Fails:
            return {.status = 500, .body = "something broke"};
        case Fault::AnswersGarbage:
            // The version is quoted like a real one, but "p" and "g" aren't hexadecimal digits, so
            // it never equals a result of VersionOf.
            return {.body = "<html>\xff{\"miscData\":", .version = "\"page\""};
    }
    try {
        std::lock_guard lock(mutex);
        auto answer = Route(request);
        answer.isLost = isFaulty;
        return answer;
    } catch (const std::system_error& error) {
        // File errors are system errors too. This handler must come first, or the next one would
        // report a full disk as an unreadable request.
        return {.status = 507, .body = error.what()};
    } catch (const std::exception&) {
        return {.status = 400, .body = "this request can't be read"};
    }
}

/// Whether the file contains the checksum of a version's settings or levels. Experiments, whose folders have a
/// '_' in their names, don't count.
static bool IsBaseToken(const fs::path& path) {
    // Expects a path relative to the served folder. Otherwise, a '_' in the name of a folder above
    // it would count too.
    return path.extension() == ".crc32" && path.parent_path().string().find('_') == std::string::npos;
}

TestServer::Answer DevelopmentServer::Route(const TestServer::Request& request) {
    // Resolves "..", which must happen before the request is routed.
    fs::path path = fs::path(request.path).lexically_normal().relative_path();
    // For example, "/top/../private/a" has become "private/a" here, so it is treated as private.
    std::string top = path.empty() ? "" : path.begin()->string();
    if (top == "users" || top == "readonly-users") return AnswerDatabase(request, path);
    if (top == "accounts" && request.method == "POST")
        return accounts.Answer(path.filename(), ParseJson(request.body, "a request"), Now());
    if (path == "api/v1/auth" && request.method == "POST") {
        std::string device = ParseJson(request.body, "a request").AsText();
        return device.empty() ? refused : TestServer::Answer{.body = accounts.IssueCustomToken(device, Now())};
    }
    if (top == "api" || top == "track" || top == "top") return AnswerBackend(request);
    fs::path file = PathInside(folder, path.string());
    // Without a checksum, the game uses its packaged files.
    if (IsBaseToken(path) && !fs::exists(file)) return {.body = ""};
    // A private file gets the same answer as a missing one, so the answer doesn't reveal that it
    // exists.
    if (top == "private" || request.method != "GET" || !fs::is_regular_file(file))
        return {.status = 404, .body = "no such file: " + path.string()};
    return {.body = ReadTextFile(file)};
}

// The result is empty both if the prefix is missing and if nothing follows it. Callers treat the
// two alike.
static std::string After(std::string_view prefix, const std::string& text) {
    return text.starts_with(prefix) ? text.substr(prefix.size()) : "";
}

TestServer::Answer DevelopmentServer::AnswerBackend(const TestServer::Request& request) {
    std::int64_t now = Now();
    std::string user = accounts.UserOf(After("access_token=", request.query), now),
                call = request.method + " " + request.path;
    if (user.empty()) return refused;
    if (call == "GET /top") return {.body = WriteJson(leaderboard.Top(user, now))};
    if (call == "GET /api/v1/win-count") return {.body = std::to_string(leaderboard.WinCount(user, now))};
    if (call == "GET /api/v1/group-result") return {.body = WriteJson(leaderboard.GroupResults(user, now))};
    // The number is the "id" from GroupResults. If it isn't a number, std::stoi throws, and the
    // answer is 400.
    if (auto week = After("POST /api/v1/group-result/", call); !week.empty())
        return {.status = leaderboard.TakeLoot(user, std::stoi(week), now) ? 200 : 409, .body = ""};
    if (call == "POST /track") {
        leaderboard.Track(user, ParseJson(request.body, "a battle")["coins"].AsInteger(), now);
        return {};
    }
    if (call == "POST /api/v1/profile/name") {
        std::string name(Trimmed(ParseJson(request.body, "a name").AsText()));
        // An empty name, or one of more than 80 bytes, leaves the old name in place. The profile
        // below then shows the name that counts.
        if (!name.empty() && name.size() <= 80) accounts.Rename(user, name);
    } else if (call != "GET /api/v1/profile") {
        return {.status = 404, .body = "there is no such request"};
    }
    return {.body = WriteJson(Value::Map{
                {"id", user}, {"public_name", accounts.NameOf(user)}, {"league", leaderboard.WinCount(user, now)}})};
}

/// Reads a record as JSON. For a folder, returns an object that has a field for each file.
static std::string ReadTree(const fs::path& path) {
    if (fs::is_regular_file(path)) return ReadTextFile(path);
    if (!fs::is_directory(path)) return "null";
    std::string text;
    // A directory is listed in no fixed order. The set sorts the names, so that equal records give
    // equal text and thus the same version.
    for (auto& child : std::set<fs::path>(fs::directory_iterator(path), {}))
        text += fmt::format("{}\"{}\":{}", text.empty() ? "" : ",", child.filename().string(), ReadTree(child));
    return text.empty() ? "null" : "{" + text + "}";
}

static std::string VersionOf(const std::string& tree) {
    // std::hash is only sure to give equal results within one run of the program, so a version
    // shouldn't be kept beyond it.
    return fmt::format("\"{:x}\"", std::hash<std::string>()(tree));
}

static void WriteRecord(const fs::path& path, std::string_view text) {
    std::ofstream file(path, std::ios::binary);
    // Without the flush, a failed write could go unnoticed until the destructor, which reports
    // nothing.
    if (!(file << text).flush())
        throw fs::filesystem_error("not saved", path, std::make_error_code(std::errc::io_error));
}

/// Changes a copy of the node, which then replaces the node. So if the server is stopped meanwhile, either all
/// changes have been saved or none.
static void UpdateChildren(const fs::path& node, const Value::Map& children) {
    fs::path changed = fs::path(node) += "~";
    // A copy may be left over from an update that was interrupted.
    fs::remove_all(changed);
    fs::create_directories(changed);
    if (fs::exists(node)) fs::copy(node, changed, fs::copy_options::recursive);
    // {"a": null, "b": 5} deletes "a", replaces "b" as a whole and keeps all other children.
    for (auto& [name, value] : children) {
        fs::path child = PathInside(changed, name);
        fs::remove_all(child);
        if (!value.IsNull()) WriteRecord(child, WriteJson(value));
    }
    // RENAME_EXCHANGE swaps two existing paths, so a new node needs an empty folder first.
    // Afterwards, `changed` holds the old state, which is deleted.
    fs::create_directories(node);
    if (renameat2(AT_FDCWD, changed.c_str(), AT_FDCWD, node.c_str(), RENAME_EXCHANGE) != 0)
        throw fs::filesystem_error("not replaced", node, std::error_code(errno, std::generic_category()));
    fs::remove_all(changed);
}

TestServer::Answer DevelopmentServer::AnswerDatabase(const TestServer::Request& request, const fs::path& node) {
    auto header = request.headers.find("authorization");
    std::string user = header == request.headers.end() ? "" : accounts.UserOf(After("Bearer ", header->second), Now());
    if (user.empty()) return refused;
    // The added "/" makes the user's own folder match, but keeps user "u1" out of "users/u12".
    auto isBelow = [&](const char* tree) { return (node.string() + "/").starts_with(tree + user + "/"); };
    if (!isBelow("users/") && !(isBelow("readonly-users/") && request.method == "GET"))
        return {.status = 403, .body = "only its own user may read or write this record"};
    fs::path path = PathInside(folder, node.string());
    if (request.method == "PUT") {
        fs::create_directories(path.parent_path());
        WriteRecord(path, request.body);
    } else if (request.method == "DELETE") {
        fs::remove_all(path);
    } else if (request.method == "PATCH") {
        auto expected = request.headers.find("if-match");
        // The mutex taken in Answer prevents another request from changing the record between this
        // comparison and the update.
        if (expected != request.headers.end() && expected->second != VersionOf(ReadTree(path)))
            return {.status = 412, .body = "it has changed since"};
        UpdateChildren(path, ParseJson(request.body, "an update").AsMap());
    }
    // Changes are answered like reads, so the client gets the version that it needs for its next
    // PATCH.
    std::string tree = ReadTree(path);
    return {.body = tree, .version = VersionOf(tree)};
}
