#pragma once

#include <atomic>
#include <filesystem>
#include <limits>

#include "support/DevelopmentAccounts.h"
#include "support/DevelopmentLeaderboard.h"
#include "support/LocalTimeServer.h"

/// All servers that the game talks to, in one process on this device: downloads, sign-in, the backend, the time, and
/// the hosted JSON database. All data are in one folder. The database has a file for each record of a player, and
/// changes several records in one step. Only operators change the files in "readonly-users". By `fault`, a test can
/// make the server answer wrongly at any time.
///
/// This server is only for development. It checks a player's token, and that he reads and writes only his own records.
/// It doesn't check what he writes, or whether the scores that he reports are true. A public server must also check
/// that a score comes from battles that the player can have played, that gems and purchases agree with the store's
/// receipts, and how much and how often a player writes. It also needs TLS.
class DevelopmentServer {
public:
    enum class Fault {
        None,
        HangsUp,
        FallsSilent,
        Fails,
        AnswersGarbage,  ///< like the sign-in page of a hotel's network
        LosesAnswer      ///< saves an upload, but its answer gets lost
    };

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
