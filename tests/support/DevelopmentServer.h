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
    /// A sign-in code for this profile, as the device would get it from a game service. It can be used once.
    std::string IssueCode(const std::string& profile);

    std::atomic<Fault> fault = Fault::None;
    std::atomic<int> faultsLeft = std::numeric_limits<int>::max();  ///< for how many requests `fault` holds
    std::string faultyPath = "/";                                   ///< `fault` holds below it; set before any request
    std::atomic<std::int64_t> clock = 0;                            ///< milliseconds since 1970; 0: the device's clock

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

public:  // last, so that their threads end before the other members
    TestServer server;
    LocalTimeServer time;
};
