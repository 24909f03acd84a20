#pragma once

#include <atomic>
#include <filesystem>
#include <limits>

#include "support/DevelopmentAccounts.h"
#include "support/DevelopmentLeaderboard.h"
#include "support/LocalTimeServer.h"

/// All servers that the game talks to, in one process on this device, with all data in one folder: files to download,
/// sign-in, the backend, the time, and the hosted JSON database, which keeps a file for each record of a player and
/// changes any number of them in one step. Operators edit "readonly-users" in that folder. A test can let it answer
/// wrongly at any time.
///
/// It is for development alone. It checks a player's token, and that he reads and writes only his own records, but not
/// what he writes there, nor the scores that he reports. A public server must check besides that a score comes from
/// battles that he can have played, that gems and purchases agree with the store's receipts, and how much and how often
/// a player writes; and it needs TLS.
class DevelopmentServer {
public:
    enum class Fault { None, HangsUp, FallsSilent, Fails, AnswersGarbage };

    explicit DevelopmentServer(std::filesystem::path folder);
    /// A code with which a player can sign in once. On a real device, the game service gives it to the game.
    std::string IssueCode(const std::string& profile);

    std::atomic<Fault> fault = Fault::None;
    std::atomic<int> faultsLeft = std::numeric_limits<int>::max();  ///< for how many more requests `fault` applies
    /// `fault` applies to all paths below this one; must be set before the first request.
    std::string faultyPath = "/";
    /// In milliseconds since 1970; 0: the clock of the device.
    std::atomic<std::int64_t> clock = 0;

private:
    std::int64_t Now() const;
    TestServer::Answer Answer(const TestServer::Request&);
    TestServer::Answer Route(const TestServer::Request&);
    TestServer::Answer AnswerBackend(const TestServer::Request&);
    TestServer::Answer AnswerDatabase(const TestServer::Request&, const std::filesystem::path& node);

    std::filesystem::path folder;
    std::mutex mutex;
    DevelopmentAccounts accounts;
    DevelopmentLeaderboard leaderboard;

public:  // these are the last members, so that their threads end first
    TestServer server;
    LocalTimeServer time;
};
